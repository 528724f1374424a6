#pragma once
#include <cstdint>

#include "platform/display/PackedColor.h"

// How a colour 0xRRGGBB gets into a pixel of each format. Blend lays a colour already scaled by `weight` (0 to 240)
// over the existing pixel. Every product is cut to whole levels, so pictures are the same on every machine.
namespace raster {

using platform::Weakened;

// Keeps colours straight, not premultiplied, so the sum of both colours is divided by the new alpha.
struct Argb8888 {
    using Pixel = uint32_t;
    static constexpr int cRedFraction = 16;  // fraction bits that a vertex colour keeps when it is blended
    static constexpr int cGreenFraction = 8;

    static constexpr Pixel Pack(uint32_t color) { return 0xFF000000 | color; }

    static constexpr Pixel Blend(uint32_t color, uint32_t weight, Pixel below) {
        const uint32_t alpha = below >> 24, rest = 256 - weight;
        const uint32_t coverage = 256 - ((256 - alpha) * rest >> 8);
        if (coverage == 0) return 0;
        below = Weakened(below & 0xFFFFFF, alpha);
        // No channel of the colour exceeds the weight, so the packed sum cannot carry into its neighbour.
        if (coverage == 256) return 0xFF000000 | (color + Weakened(below, rest));
        const auto channel = [&](int shift) {
            const uint32_t sum = (color >> shift & 255) * 256 + (below >> shift & 255) * rest;
            const uint32_t level = sum / coverage;
            return (level < 255 ? level : 255) << shift;
        };
        return (coverage - 1) << 24 | channel(16) | channel(8) | channel(0);
    }
};

struct Xrgb888 {
    using Pixel = uint32_t;
    static constexpr int cRedFraction = 0;
    static constexpr int cGreenFraction = 0;

    static constexpr Pixel Pack(uint32_t color) { return 0xFF000000 | color; }

    static constexpr Pixel Blend(uint32_t color, uint32_t weight, Pixel below) {
        return 0xFF000000 | (color + Weakened(below, 255 - weight));
    }
};

template <int GreenBits> struct Rgb16 {
    using Pixel = uint16_t;
    static constexpr int cRedFraction = 0;
    static constexpr int cGreenFraction = 0;
    static constexpr uint32_t cGreen = ((1u << GreenBits) - 1) << 5;
    static constexpr uint32_t cRedBlue = 0x1Fu << (5 + GreenBits) | 0x1F;

    static constexpr Pixel Pack(uint32_t color) {
        return Pixel((color >> (14 - GreenBits) & (cRedBlue & ~0x1Fu)) | (color >> (11 - GreenBits) & cGreen) |
                     (color >> 3 & 0x1F));
    }

    static constexpr Pixel Blend(uint32_t color, uint32_t weight, Pixel below) {
        const uint32_t rest = (255 - weight) >> 3;
        return Pixel(Pack(color) +
                     (((below & cRedBlue) * rest >> 5 & cRedBlue) | ((below & cGreen) * rest >> 5 & cGreen)));
    }
};
using Rgb565 = Rgb16<6>;
using Rgb555 = Rgb16<5>;

}
