#include "platform/swf/shapes/Patterns.h"

#include <cmath>

namespace swf {
namespace {

Rgba ColorAt(const std::vector<Fill::Stop>& stops, float place) {
    const auto after = std::ranges::find_if(stops, [=](const Fill::Stop& stop) { return stop.place >= place; });
    if (after == stops.end()) return stops.empty() ? Rgba{} : stops.back().color;
    if (after == stops.begin()) return after->color;
    const Fill::Stop& before = *std::prev(after);
    return Between(before.color, after->color, (place - before.place) / (after->place - before.place));
}

// A range along one axis of a pattern, and how it is brought into the bitmap.
struct Stretch {
    float from, to;
    float scale, offset;
};

constexpr float cEndless = 1e30f;

std::vector<Stretch> FindStretches(float least, float most, int pixels, bool repeats) {
    constexpr float cMargin = 0.04f;  // of a pixel: what rounding may add
    constexpr float cMostRepeats = 128;
    const float size = float(pixels), first = std::floor(least / size), count = std::ceil(most / size) - first;
    if (pixels == 1) return {{-cEndless, cEndless, 0, 0.5f}};
    if (least >= -cMargin && most <= size + cMargin) return {{-cEndless, cEndless, 1, 0}};
    if (!repeats || !(count <= cMostRepeats))
        return {{-cEndless, 0.5f, 0, 0.5f}, {0.5f, size - 0.5f, 1, 0}, {size - 0.5f, cEndless, 0, size - 0.5f}};

    std::vector<Stretch> stretches;
    const float scale = (size - 2 * cMargin) / size;
    for (float i = 0; i < count; ++i) {
        const float from = (first + i) * size;
        stretches.push_back({from, (first + i + 1) * size, scale, cMargin - from * scale});
    }
    return stretches;
}

using Polygon = std::vector<Point>;

// The part of a convex polygon where the distance is not negative.
template <class Distance> Polygon Clipped(const Polygon& polygon, Distance distance) {
    Polygon kept;
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Point &point = polygon[i], &next = polygon[(i + 1) % polygon.size()];
        if (distance(point) >= 0) kept.push_back(point);
        if ((distance(point) >= 0) == (distance(next) >= 0)) continue;
        // Always in the same direction, so that neighbours get the same corner.
        const auto [from, to] = std::minmax(point, next);
        kept.push_back(Between(from, to, distance(from) / (distance(from) - distance(to))));
    }
    return kept;
}

Strip ToStrip(const Polygon& polygon) {
    Strip strip;
    for (size_t i = 0; i < polygon.size(); ++i) strip.push_back(polygon[i % 2 ? polygon.size() - 1 - i / 2 : i / 2]);
    return strip;
}

// The parts of the strips that are inside a stretch of the pattern's x or y.
std::vector<Strip> Within(const Stretch& stretch, float Point::*axis, const Matrix& toPattern,
                          const std::vector<Strip>& strips, Allowance& allowance) {
    if (stretch.from == -cEndless && stretch.to == cEndless) return strips;
    std::vector<Strip> kept;
    for (const Strip& strip : strips) {
        allowance.Spend(int64_t(strip.size()));
        for (size_t i = 0; i + 2 < strip.size(); ++i) {
            Polygon polygon{strip[i], strip[i + 1], strip[i + 2]};
            polygon = Clipped(polygon, [&](Point point) { return toPattern.Apply(point).*axis - stretch.from; });
            polygon = Clipped(polygon, [&](Point point) { return stretch.to - toPattern.Apply(point).*axis; });
            if (polygon.size() >= 3) kept.push_back(ToStrip(polygon));
        }
    }
    return kept;
}

}

Fill PaintGradient(const Fill& gradient, RenderHandler& handler, Allowance& allowance) {
    constexpr float cSquare = 32768;
    constexpr int cPixelsPerPoint = 8;
    const bool isRound = gradient.kind == Fill::RadialGradient;
    Picture picture{isRound ? 128 : 256, isRound ? 128 : 1, {}};
    allowance.Spend(picture.width * picture.height / cPixelsPerPoint);

    std::array<uint32_t, 256> ramp;
    for (size_t i = 0; i < ramp.size(); ++i) ramp[i] = Packed(ColorAt(gradient.stops, float(i)));
    const float radius = float(picture.width - 1) / 2;
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const float fromMiddle = std::hypot(float(x) - radius, float(y) - radius) / radius;
            picture.pixels.push_back(ramp[isRound ? size_t(std::min(fromMiddle, 1.f) * 255) : size_t(x)]);
        }
    }
    const float pixel = cSquare / float(picture.width);
    return {.kind = Fill::Pattern,
            .bitmap = {handler.CreateBitmap(picture), picture.width, picture.height},
            .matrix = gradient.matrix * Matrix{pixel, 0, -cSquare / 2, 0, pixel, -cSquare / 2}};
}

void LayPattern(const Fill& pattern, const std::vector<Strip>& strips, Mesh& mesh, Allowance& allowance) {
    const Bitmap& bitmap = pattern.bitmap;
    if (!bitmap.info) return;
    const Matrix toPattern = pattern.matrix.Inverse();
    Bounds reach = Bounds::Nowhere();
    for (const Strip& strip : strips)
        for (Point point : strip) reach.Include(toPattern.Apply(point));

    for (const Stretch& down : FindStretches(reach.top, reach.bottom, bitmap.height, pattern.repeats)) {
        const std::vector<Strip> row = Within(down, &Point::y, toPattern, strips, allowance);
        for (const Stretch& across : FindStretches(reach.left, reach.right, bitmap.width, pattern.repeats)) {
            const Matrix toBitmap = Matrix{across.scale, 0, across.offset, 0, down.scale, down.offset} * toPattern;
            Patch patch{
                Within(across, &Point::x, toPattern, row, allowance), {}, bitmap.info, toBitmap, pattern.smooth};
            if (!patch.strips.empty()) mesh.push_back(std::move(patch));
        }
    }
}

}
