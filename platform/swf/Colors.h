#pragma once
#include <algorithm>
#include <array>
#include <cstdint>

namespace swf {

enum Channel { Red, Green, Blue, Alpha };

// 0 to 255, though a transform may carry a channel beyond.
using Rgba = std::array<float, 4>;
constexpr Rgba cWhite{255, 255, 255, 255};

// 0xAARRGGBB, each channel within its range.
inline uint32_t Packed(const Rgba& color) {
    const auto byte = [&](Channel channel) {
        return color[channel] > 0 ? uint32_t(std::min(color[channel], 255.f) + 0.5f) : 0;
    };
    return byte(Alpha) << 24 | byte(Red) << 16 | byte(Green) << 8 | byte(Blue);
}

inline Rgba Between(Rgba from, const Rgba& to, float part) {
    for (size_t i = 0; i < from.size(); ++i) from[i] += (to[i] - from[i]) * part;
    return from;
}

struct ColorTransform {
    Rgba multiply{1, 1, 1, 1};
    Rgba add{};

    Rgba Apply(Rgba color) const {
        for (size_t i = 0; i < color.size(); ++i) color[i] = color[i] * multiply[i] + add[i];
        return color;
    }

    // What `inner` does, then what this one does.
    ColorTransform operator*(const ColorTransform& inner) const {
        return {ColorTransform{multiply}.Apply(inner.multiply), Apply(inner.add)};
    }
};

}
