#pragma once
#include <algorithm>

// A rectangle that covers x to x + width - 1 and y to y + height - 1.
template <class T> struct TRect {
    T x{};
    T y{};
    T width{};
    T height{};

    constexpr TRect() = default;
    // Fractions are cut off, never rounded.
    template <class X, class Y, class W, class H> constexpr TRect(X x, Y y, W width, H height)
        : x(T(x)), y(T(y)), width(T(width)), height(T(height)) {}

    constexpr bool IsEmpty() const { return width <= 0 || height <= 0; }
    constexpr bool Contains(T px, T py) const { return px >= x && px - x < width && py >= y && py - y < height; }

    // Touching rectangles give an empty one at the place where they touch; others without overlap give all zeros.
    constexpr TRect Intersection(const TRect& other) const {
        T left = std::max(x, other.x), right = std::min(x + width, other.x + other.width);
        T top = std::max(y, other.y), bottom = std::min(y + height, other.y + other.height);
        if (right < left || bottom < top) return {};
        return {left, top, right - left, bottom - top};
    }
    // The place of an empty rectangle counts too.
    constexpr TRect Union(const TRect& other) const {
        T left = std::min(x, other.x), right = std::max(x + width, other.x + other.width);
        T top = std::min(y, other.y), bottom = std::max(y + height, other.y + other.height);
        return {left, top, right - left, bottom - top};
    }
    friend constexpr bool operator==(const TRect&, const TRect&) = default;
};

using Rect = TRect<int>;
using DRect = TRect<double>;

// Touching edges do not count.
inline bool RectsIntersect(const Rect& a, const Rect& b) {
    return a.x + a.width > b.x && a.y + a.height > b.y && a.x < b.x + b.width && a.y < b.y + b.height;
}

// Moved, never cut; one that is too large begins where the bounds do.
inline Rect ClampRectInto(const Rect& rect, const Rect& bounds) {
    auto inside = [](int start, int size, int low, int space) {
        return std::max(low, std::min(start, low + space - size));
    };
    return {inside(rect.x, rect.width, bounds.x, bounds.width), inside(rect.y, rect.height, bounds.y, bounds.height),
            rect.width, rect.height};
}
