#include "framework/raster/SpanRoutine.h"

#include <algorithm>
#include <cstddef>
#include <type_traits>
#include <utility>

#include "framework/raster/PixelFormats.h"
#include "framework/raster/TexelFetch.h"
#include "framework/raster/TriangleScan.h"

using namespace raster;

std::array<SpanRoutine*, 4 * RasterFeatureEnd> SpanRoutineTable{};

namespace {

constexpr uint32_t cTransparent = 8;  // up to this alpha the pixel below stays as it is
constexpr uint32_t cOpaque = 240;     // from this alpha on nothing of it remains

using Values = std::array<uint32_t, RasterAttributeEnd>;

// Rounding can carry a stepped colour a little beyond its range.
uint32_t Limited(uint32_t value) { return uint32_t(std::clamp(int32_t(value), 0, 0xFFFFFF)); }

template <unsigned Features> RasterColor Factors(const Values& values, const RasterColor& drawColor) {
    if constexpr (!(Features & RasterVertexColors)) return drawColor;
    // The vertices are tinted already, so a draw colour counts twice.
    const auto factor = [&](RasterAttribute channel, uint32_t tint) {
        return Features & RasterDrawColor ? Limited(values[channel]) * tint >> 24 : Limited(values[channel]) >> 16;
    };
    return {factor(RasterAlpha, drawColor.alpha), factor(RasterRed, drawColor.red),
            factor(RasterGreen, drawColor.green), factor(RasterBlue, drawColor.blue)};
}

uint32_t Modulate(uint32_t color, const RasterColor& factors) {
    return ((color >> 16) * factors.red >> 8) << 16 | ((color >> 8 & 255) * factors.green & 0xFF00) |
           (color & 255) * factors.blue >> 8;
}

template <class Format, unsigned Features> void DrawTexel(typename Format::Pixel& pixel, const Values& values,
                                                          const RasterTexture& texture, const RasterColor& drawColor) {
    constexpr bool linear = Features & RasterLinearBlend;
    const uint32_t sample = (linear ? FetchLinear : FetchNearest)(texture, values[RasterU], values[RasterV]);
    uint32_t color = sample & 0xFFFFFF, weight = Features & RasterAlphaBlend ? sample >> 24 : 255;
    if (weight <= cTransparent) return;
    if constexpr (Features & (RasterVertexColors | RasterDrawColor)) {
        const RasterColor factors = Factors<Features>(values, drawColor);
        color = Modulate(color, factors);
        if (linear) color = Weakened(color, factors.alpha);
        weight = weight * factors.alpha >> 8;
    }
    if (weight >= cOpaque) pixel = Format::Pack(color);
    else pixel = Format::Blend(linear ? color : Weakened(color, weight), weight, pixel);
}

template <class Format> void DrawVertexColor(typename Format::Pixel& pixel, const Values& values) {
    const uint32_t alpha = Limited(values[RasterAlpha]), red = Limited(values[RasterRed]),
                   green = Limited(values[RasterGreen]), blue = Limited(values[RasterBlue]);
    if (alpha <= cTransparent << 16) return;
    if (alpha > cOpaque << 16) {
        pixel = Format::Pack((red & 0xFF0000) | (green >> 8 & 0xFF00) | blue >> 16);
        return;
    }
    const uint32_t weight = alpha >> 16;
    const auto weighted = [weight](uint32_t value, int fraction) {
        return (value >> (16 - fraction)) * weight >> (8 + fraction);
    };
    pixel = Format::Blend(
        weighted(red, Format::cRedFraction) << 16 | weighted(green, Format::cGreenFraction) << 8 | weighted(blue, 0),
        weight, pixel);
}

using Triangle = std::array<RasterVertex, 3>;

Triangle Tinted(const RasterVertex* vertices, const RasterColor& color) {
    const uint32_t channels[] = {color.alpha, color.red, color.green, color.blue};
    Triangle triangle;
    for (int i = 0; i < 3; ++i) {
        triangle[i] = vertices[i];
        for (int channel = RasterAlpha; channel <= RasterBlue; ++channel) {
            int32_t& value = triangle[i].attributes[channel];
            value = int32_t(uint32_t(value) * channels[channel] >> 8);
        }
    }
    return triangle;
}

// Features are known when this is compiled: the loop over the pixels checks none of them.
template <class Format, unsigned Features> void FillTriangle(const RasterVertex* vertices, void* destination, int pitch,
                                                             const RasterTexture* texture, const RasterColor* color) {
    using Pixel = typename Format::Pixel;
    constexpr int first = Features & RasterVertexColors ? RasterAlpha : RasterU;
    constexpr int end = Features & RasterTextured ? RasterAttributeEnd : RasterU;
    Triangle tinted;
    if constexpr ((Features & RasterVertexColors) && (Features & RasterDrawColor)) {
        tinted = Tinted(vertices, *color);
        vertices = tinted.data();
    }
    // Local copies, since writing a pixel cannot change those.
    const RasterTexture texels = Features & RasterTextured ? *texture : RasterTexture{};
    const RasterColor drawColor = *color;
    const ptrdiff_t rowPixels = uint32_t(pitch) / sizeof(Pixel);

    TriangleScan<first, end> scan(vertices);
    while (scan.NextSpan()) {
        Values values = scan.start;
        const Values step = scan.step;
        if constexpr (Features & RasterLinearBlend) {
            values[RasterU] -= 0x8000;
            values[RasterV] -= 0x8000;
        }
        Pixel* pixel = static_cast<Pixel*>(destination) + scan.row * rowPixels + scan.column;
        for (int left = scan.count; left > 0; --left, ++pixel) {
            if constexpr (Features & RasterTextured) DrawTexel<Format, Features>(*pixel, values, texels, drawColor);
            else DrawVertexColor<Format>(*pixel, values);
            for (int i = first; i < end; ++i) values[i] += step[i];
        }
    }
}

void DrawNothing(const RasterVertex*, void*, int, const RasterTexture*, const RasterColor*) {}

template <class Format, unsigned Features> constexpr SpanRoutine* RoutineFor() {
    if constexpr (Features & RasterTextured) return FillTriangle<Format, Features>;
    else if constexpr (Features & RasterVertexColors)
        return FillTriangle<Format, Features&(RasterVertexColors | RasterDrawColor)>;
    else return DrawNothing;
}

template <class Format, unsigned... Features> void FillBlock(int block, std::integer_sequence<unsigned, Features...>) {
    ((SpanRoutineTable[block * RasterFeatureEnd + Features] = RoutineFor<Format, Features>()), ...);
}

int BlockOf(int format) {
    switch (format) {
    case XRGB888: return 1;
    case RGB565: return 2;
    case RGB555: return 3;
    default: return 0;
    }
}

}

void InitSpanRoutineTable() {
    constexpr std::make_integer_sequence<unsigned, RasterFeatureEnd> features;
    FillBlock<Argb8888>(BlockOf(ARGB8888), features);
    FillBlock<Xrgb888>(BlockOf(XRGB888), features);
    FillBlock<Rgb565>(BlockOf(RGB565), features);
    FillBlock<Rgb555>(BlockOf(RGB555), features);
}

void DispatchSpanRoutine(unsigned features, int format, const RasterVertex* vertices, void* destination, int pitch,
                         const RasterTexture* texture, const RasterColor* color) {
    if (SpanRoutine* routine = SpanRoutineTable[BlockOf(format) * RasterFeatureEnd + features])
        routine(vertices, destination, pitch, texture, color);
}
