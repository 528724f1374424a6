#pragma once
#include <algorithm>

// Places in a film. Unless stated otherwise they are in twips, twenty to the pixel.
namespace swf {

constexpr float cTwipsPerPixel = 20;

inline float Between(float from, float to, float part) { return from + (to - from) * part; }

struct Point {
    float x = 0, y = 0;
    friend auto operator<=>(const Point&, const Point&) = default;
};

inline Point Between(Point from, Point to, float part) {
    return {Between(from.x, to.x, part), Between(from.y, to.y, part)};
}

struct Bounds {
    float left = 0, right = 0, top = 0, bottom = 0;

    static constexpr Bounds Nowhere() { return {1e30f, -1e30f, 1e30f, -1e30f}; }
    float Width() const { return right - left; }
    float Height() const { return bottom - top; }
    bool IsEmpty() const { return !(left < right && top < bottom); }

    void Include(Point point) {
        *this = {std::min(left, point.x), std::max(right, point.x), std::min(top, point.y), std::max(bottom, point.y)};
    }
    Bounds Within(const Bounds& other) const {
        return {std::max(left, other.left), std::min(right, other.right), std::max(top, other.top),
                std::min(bottom, other.bottom)};
    }
};

struct Matrix {
    float a = 1, b = 0, tx = 0;
    float c = 0, d = 1, ty = 0;

    Point Apply(Point point) const { return {a * point.x + b * point.y + tx, c * point.x + d * point.y + ty}; }

    // What `inner` does, then what this one does.
    Matrix operator*(const Matrix& inner) const {
        const Point origin = Apply({inner.tx, inner.ty});
        return {a * inner.a + b * inner.c, a * inner.b + b * inner.d, origin.x,
                c * inner.a + d * inner.c, c * inner.b + d * inner.d, origin.y};
    }

    // For a matrix that flattens the plane, one that sends everything to the origin.
    Matrix Inverse() const {
        const double area = double(a) * d - double(b) * c;
        const auto part = [=](double value) { return area == 0 ? 0 : float(value / area); };
        return {part(d),  part(-b), part(double(b) * ty - double(d) * tx),
                part(-c), part(a),  part(double(c) * tx - double(a) * ty)};
    }
};

// From a stage to a screen's pixels, whose centres lie at whole numbers.
inline Matrix StageToPixels(const Bounds& stage, int width, int height) {
    const float across = float(width) / stage.Width(), down = float(height) / stage.Height();
    return {across, 0, -stage.left * across - 0.5f, 0, down, -stage.top * down - 0.5f};
}

}
