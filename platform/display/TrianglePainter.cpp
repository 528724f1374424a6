#include "platform/display/TrianglePainter.h"

#include <bit>
#include <cmath>

namespace platform {
namespace {

// Samples that ought to lie on the edge or the centre of a texel must not miss it by a rounding error.
constexpr int64_t cUpwards = 0x800000;

bool IsUsual(const PixelFormat& format) {
    return format.bits == 32 && format.red == 0xFF0000 && format.green == 0xFF00 && format.blue == 0xFF;
}

// Calls paint(pixels, x, y, count) for short rows, with places counted from the rectangle's corner.
template <class Pixel, class PaintRow> void PaintRows(const LockedPixels& target, const Box& pixels, PaintRow paint) {
    for (int y = 0; y < pixels.height; ++y) {
        Pixel* const row = reinterpret_cast<Pixel*>(target.pixels + ptrdiff_t(pixels.y + y) * target.pitch) + pixels.x;
        for (int x = 0; x < pixels.width; x += cMostPixels)
            paint(row + x, x, y, std::min(pixels.width - x, cMostPixels));
    }
}

// For layouts that only tests use.
template <class Pixel>
void PaintOther(const PixelJob& job, Pixel* to, const PixelFormat& format, int x, int y, int count) {
    uint32_t row[cMostPixels];
    std::transform(to, to + count, row, [&](Pixel pixel) { return ToArgb(pixel, format); });
    job.Paint(row, x, y, count);
    std::transform(row, row + count, to, [&](uint32_t argb) { return Pixel(FromArgb(argb, format)); });
}

}

uint32_t ToArgb(uint32_t pixel, const PixelFormat& format) {
    const auto channel = [=](uint32_t mask) { return uint32_t((pixel & mask) * uint64_t(255) / mask); };
    return (format.alpha ? channel(format.alpha) : 255) << 24 | channel(format.red) << 16 | channel(format.green) << 8 |
           channel(format.blue);
}

uint32_t FromArgb(uint32_t argb, const PixelFormat& format) {
    const auto channel = [=](int shift, uint32_t mask) {
        const int place = std::countr_zero(mask);
        return ((argb >> shift & 255) * (mask >> place) + 127) / 255 << place;
    };
    return channel(16, format.red) | channel(8, format.green) | channel(0, format.blue);
}

void TrianglePainter::Fill(const TriangleShape& shape) const {
    const int top = std::max(shape.Top(), clip.y), bottom = std::min(shape.Bottom(), clip.y + clip.height);
    const int height = shape.IsUpright() ? bottom - top : 1;
    for (int y = top, left, right; y < bottom; y += height) {
        shape.FindRow(y, left, right);
        left = std::max(left, clip.x);
        right = std::min(right, clip.x + clip.width);
        if (left < right) Paint(shape, {left, y, right - left, height});
    }
}

void TrianglePainter::DrawLine(const TriangleShape& shape, const TLVertex& start, const TLVertex& end) const {
    const bool flat = std::abs(end.x - start.x) >= std::abs(end.y - start.y);
    const double from = flat ? start.x : start.y, to = flat ? end.x : end.y;
    const double side = flat ? start.y : start.x, slope = ((flat ? end.y : end.x) - side) / (to - from);
    if (!std::isfinite(from + side + slope)) return;

    // One pixel for every pixel centre that the line passes along its longer axis.
    const double right = clip.x + clip.width - 1, bottom = clip.y + clip.height - 1;
    const double first = std::max<double>(from < to ? std::ceil(from) : std::floor(to) + 1, flat ? clip.x : clip.y);
    const double last = std::min(from < to ? std::ceil(to) - 1 : std::floor(from), flat ? right : bottom);
    for (double along = first; along <= last; ++along) {
        const double across = std::floor(side + (along - from) * slope + 0.5);
        const double x = flat ? along : across, y = flat ? across : along;
        if (x >= clip.x && y >= clip.y && x <= right && y <= bottom) Paint(shape, {int(x), int(y), 1, 1});
    }
}

void TrianglePainter::Paint(const TriangleShape& shape, const Box& pixels) const {
    using Shape = TriangleShape;
    PixelJob job{texture, filtered, sourceByAlpha, destinationByAlpha, shape.Color(), shape.HasOneColor()};
    job.u = shape.Over(Shape::U, pixels);
    job.v = shape.Over(Shape::V, pixels);
    job.u.start += cUpwards;
    job.v.start += cUpwards;
    for (int i = 0; i < 4 && !job.oneColor; ++i) job.channels[i] = shape.Over(Shape::Value(Shape::Alpha + i), pixels);

    if (IsUsual(target.format)) {
        RunWide([=, target = target] {
            PaintRows<uint32_t>(target, pixels,
                                [&](uint32_t* to, int x, int y, int count) { job.Paint(to, x, y, count); });
        });
        return;
    }
    const auto paint = [&](auto* to, int x, int y, int count) { PaintOther(job, to, target.format, x, y, count); };
    if (target.format.bits == 32) PaintRows<uint32_t>(target, pixels, paint);
    else PaintRows<uint16_t>(target, pixels, paint);
}

}
