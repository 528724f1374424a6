#include "platform/swf/control/PixelHandler.h"

#include "platform/display/TrianglePixels.h"

namespace swf {
namespace {

struct KeptPicture : BitmapInfo {
    explicit KeptPicture(const Picture& picture) : picture(picture) {}
    Picture picture;
};

uint32_t Over(uint32_t above, uint32_t below) {
    const uint32_t alpha = above >> 24;
    if (alpha == 0 || alpha == 255) return alpha ? above : below;
    const uint32_t covered = alpha + (below >> 24) * (255 - alpha) / 255;
    return covered << 24 | (platform::Between(below, above, alpha * 255 / covered) & 0xFFFFFF);
}

}

void PixelHandler::SetTarget(uint32_t* pixels, const platform::Box& part) {
    target = pixels;
    clip = {float(part.x), float(part.x + part.width), float(part.y), float(part.y + part.height)};
}

std::unique_ptr<BitmapInfo> PixelHandler::CreateBitmap(const Picture& picture) {
    return std::make_unique<KeptPicture>(picture);
}

void PixelHandler::BeginFrame(const Rgba&, int width, int height, const Bounds& stage) {
    pitch = width;
    clip = clip.Within({0, float(width), 0, float(height)});
    stageToPixels = StageToPixels(stage, width, height);
}

void PixelHandler::SetBitmapFill(const BitmapInfo& bitmap, const Matrix& shapeToBitmap, bool smooth) {
    fill = {cWhite, &static_cast<const KeptPicture&>(bitmap).picture, shapeToBitmap, smooth && smoothing};
}

void PixelHandler::DrawTriangles(std::span<const Point> points, size_t step) {
    using platform::cMostPixels;
    const uint32_t tint = Packed(colors.Apply(fill.color));
    const auto corner = [&](size_t i) {
        const Point place = toPixels.Apply(points[i]), texel = fill.toPicture.Apply(points[i]);
        return platform::TLVertex{place.x, place.y, 0, 1, tint, 0, texel.x, texel.y};
    };
    for (size_t i = 0; i + 2 < points.size(); i += step) {
        const platform::TLVertex a = corner(i), b = corner(i + 1), c = corner(i + 2);
        const platform::TriangleShape triangle({&a, &b, &c}, 3, 1, 1);
        const int bottom = std::min(triangle.Bottom(), int(clip.bottom));
        for (int y = std::max(triangle.Top(), int(clip.top)), left, right; y < bottom; ++y) {
            triangle.FindRow(y, left, right);
            right = std::min(right, int(clip.right));
            for (int x = std::max(left, int(clip.left)); x < right; x += cMostPixels)
                DrawRow(triangle, {x, y, std::min(right - x, cMostPixels), 1});
        }
    }
}

void PixelHandler::DrawRow(const platform::TriangleShape& triangle, const platform::Box& row) {
    using namespace platform;
    uint32_t paint[cMostPixels];
    if (fill.picture) {
        const Texels texture{fill.picture->pixels.data(), fill.picture->width, fill.picture->height};
        const Steps u = triangle.Over(TriangleShape::U, row).RowFrom(0, 0);
        const Steps v = triangle.Over(TriangleShape::V, row).RowFrom(0, 0);
        const auto tint = [&](int) { return triangle.Color(); };
        Tinted((fill.smooth ? FilteredTexels : NearestTexels)(texture, u, v, row.width, paint), tint, row.width, paint);
    } else {
        std::fill_n(paint, row.width, triangle.Color());
    }
    uint32_t* const pixels = target + ptrdiff_t(row.y) * pitch + row.x;
    std::transform(paint, paint + row.width, pixels, pixels, Over);
}

}
