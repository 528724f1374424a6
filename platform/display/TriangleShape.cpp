#include "platform/display/TriangleShape.h"

#include <algorithm>
#include <cmath>

namespace platform {
namespace {

constexpr double cFar = 1 << 24;         // pixels; more than any target has
constexpr double cMostTexels = 1 << 13;  // whose sums fit 16.16 numbers

// Corners that ought to lie on a pixel's centre must not miss it by a rounding error.
double Snapped(float position) {
    const double limited = std::clamp(double(position), -cFar, cFar);
    return double(int64_t((limited + cFar) * 256 + 0.5)) / 256 - cFar;
}

int FirstPixel(double position) {
    const int whole = int(position);
    return whole + (position > whole);
}

}

TriangleShape::Edge TriangleShape::MakeEdge(const TLVertex& start, const TLVertex& end) {
    // Always from top to bottom: neighbours must find the same pixels along it.
    const TLVertex& upper = start.y < end.y ? start : end;
    const TLVertex& lower = start.y < end.y ? end : start;
    const double lowerY = Snapped(lower.y);
    Edge edge{Snapped(upper.x), Snapped(upper.y)};
    edge.top = FirstPixel(edge.y);
    edge.bottom = FirstPixel(lowerY);
    if (edge.top < edge.bottom) edge.slope = (Snapped(lower.x) - edge.x) / (lowerY - edge.y);
    return edge;
}

TriangleShape::TriangleShape(const std::array<const TLVertex*, 4>& corners, int count, int textureWidth,
                             int textureHeight)
    : edgeCount(count), firstX(corners[0]->x), firstY(corners[0]->y), color(corners[0]->diffuse) {
    for (int i = 0; i < count; ++i) {
        const TLVertex& corner = *corners[i];
        if (!std::isfinite(corner.x + corner.y + corner.tu + corner.tv)) return;
        edges[i] = MakeEdge(corner, *corners[(i + 1) % count]);
        oneColor &= corner.diffuse == color;
    }
    const double x1 = double(corners[1]->x) - firstX, y1 = double(corners[1]->y) - firstY;
    const double x2 = double(corners[2]->x) - firstX, y2 = double(corners[2]->y) - firstY;
    const double area = x1 * y2 - x2 * y1;
    if (area == 0) return;

    const auto spread = [&](Value value, double scale, auto read) {
        const double first = read(*corners[0]) * scale, second = read(*corners[1]) * scale,
                     third = read(*corners[2]) * scale;
        const double toSecond = second - first, toThird = third - first;
        const double fourth = count == 4 ? read(*corners[3]) * scale : first;
        gradients[value] = {first, (toSecond * y2 - toThird * y1) / area, (toThird * x1 - toSecond * x2) / area,
                            std::clamp(std::min({first, second, third, fourth}), -cMostTexels, cMostTexels),
                            std::clamp(std::max({first, second, third, fourth}), -cMostTexels, cMostTexels)};
    };
    spread(U, textureWidth, [](const TLVertex& corner) { return double(corner.tu); });
    spread(V, textureHeight, [](const TLVertex& corner) { return double(corner.tv); });
    for (int value = Alpha; !oneColor && value <= Blue; ++value) {
        const int shift = 24 - 8 * (value - Alpha);
        spread(Value(value), 1, [=](const TLVertex& corner) { return double(corner.diffuse >> shift & 255); });
    }
    top = edges[0].top;
    for (int i = 0; i < count; ++i) {
        top = std::min(top, edges[i].top);
        bottom = i ? std::max(bottom, edges[i].bottom) : edges[i].bottom;
    }
}

bool TriangleShape::IsUpright() const {
    return std::all_of(edges.begin(), edges.end(), [](const Edge& edge) { return edge.slope == 0; });
}

void TriangleShape::FindRow(int y, int& left, int& right) const {
    double least = cFar, most = -cFar;
    for (int i = 0; i < edgeCount; ++i) {
        const Edge& edge = edges[i];
        if (y < edge.top || y >= edge.bottom) continue;
        const double x = edge.x + (y - edge.y) * edge.slope;
        least = std::min(least, x);
        most = std::max(most, x);
    }
    left = FirstPixel(least);
    right = FirstPixel(most);
}

Slope TriangleShape::Over(Value value, const Box& pixels) const {
    const Gradient& gradient = gradients[value];
    const double first =
        gradient.atFirst + (pixels.x - firstX) * gradient.alongX + (pixels.y - firstY) * gradient.alongY;
    const auto fixed = [&](double number) {
        return int64_t(std::clamp(number, gradient.least, gradient.most) * 0x1p32);
    };
    const int lastX = std::max(pixels.width - 1, 1), lastY = std::max(pixels.height - 1, 1);
    const int64_t start = fixed(first);
    return {start, (fixed(first + lastX * gradient.alongX) - start) / lastX,
            (fixed(first + lastY * gradient.alongY) - start) / lastY};
}

}
