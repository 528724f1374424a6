#pragma once
#include <cstdint>
#if defined(__SSE2__)
#include <emmintrin.h>
#endif

#include "framework/raster/SpanRoutine.h"

// Reads a texture at u and v. Nothing is clamped: a texel before the first or after the last of the whole texture is
// transparent; one past the end of a row is taken from the next.
namespace raster {

// The largest whole number not above `value`, both with 16 fraction bits.
constexpr int32_t FixedFloor(int32_t value) { return value & ~0xFFFF; }

inline uint32_t TexelAt(const RasterTexture& texture, uint32_t index) {
    return index < texture.count ? texture.texels[index] : 0;
}

inline uint32_t FetchNearest(const RasterTexture& texture, uint32_t u, uint32_t v) {
    return TexelAt(texture, (v >> 16) * texture.width + (u >> 16));
}

// Mixes four texels by their nearness and their alpha. The colour comes out premultiplied; the top byte says how much
// of the sample is covered.
inline uint32_t MixTexels(const RasterTexture& texture, uint32_t index, uint32_t u, uint32_t v) {
    const uint32_t right = (u & 0xFFFE) + 1, left = 0x10000 - right;
    const uint32_t lower = (v & 0xFFFE) + 1, upper = 0x10000 - lower;
    uint32_t redBlue = 0, green = 0, coverage = 0;
    const auto add = [&](uint32_t texel, uint32_t nearness) {
        const uint32_t weight = (nearness >> 16) * (texel >> 24) >> 16;
        redBlue += (texel & 0xFF00FF) * weight;
        green += (texel & 0xFF00) * weight;
        coverage += weight;
    };
    add(TexelAt(texture, index), left * upper);
    add(TexelAt(texture, index + 1), right * upper);
    add(TexelAt(texture, index + texture.width), left * lower);
    add(TexelAt(texture, index + texture.width + 1), right * lower);
    return coverage << 24 | (redBlue >> 8 & 0xFF00FF) | (green >> 8 & 0xFF00);
}

#if defined(__SSE2__)
// The same for four texels that all lie within the texture, one in each lane.
inline uint32_t MixTexelsAtOnce(const uint32_t* above, const uint32_t* below, uint32_t u, uint32_t v) {
    const __m128i one = _mm_set1_epi32(1), low = _mm_set1_epi32(0xFFFF), channels = _mm_set1_epi32(0xFF00FF);
    const __m128i texels = _mm_unpacklo_epi64(_mm_loadl_epi64(reinterpret_cast<const __m128i*>(above)),
                                              _mm_loadl_epi64(reinterpret_cast<const __m128i*>(below)));
    // An odd fraction with all its other bits inverted is 0x10000 minus that fraction.
    const __m128i across = _mm_or_si128(_mm_xor_si128(_mm_set1_epi32(int(u)), _mm_set_epi32(0, -1, 0, -1)), one);
    const __m128i down = _mm_or_si128(_mm_xor_si128(_mm_set1_epi32(int(v)), _mm_set_epi32(0, 0, -1, -1)), one);
    const __m128i nearness = _mm_mulhi_epu16(across, _mm_and_si128(down, low));
    const __m128i weight = _mm_mulhi_epu16(nearness, _mm_srli_epi32(texels, 24));
    const __m128i weights = _mm_or_si128(weight, _mm_slli_epi32(weight, 16));

    // Sums of products stay below 0x10000, since all weights together do not exceed 254. With 256 in place of the
    // alpha, the sum of the weights ends up where the alpha belongs.
    const __m128i redBlue = _mm_mullo_epi16(_mm_and_si128(texels, channels), weights);
    const __m128i greenAndAll =
        _mm_or_si128(_mm_and_si128(_mm_srli_epi32(texels, 8), _mm_set1_epi32(0xFF)), _mm_set1_epi32(0x1000000));
    const __m128i greenCoverage = _mm_mullo_epi16(greenAndAll, weights);
    __m128i sum = _mm_add_epi16(_mm_unpacklo_epi64(redBlue, greenCoverage), _mm_unpackhi_epi64(redBlue, greenCoverage));
    sum = _mm_add_epi16(sum, _mm_shuffle_epi32(sum, _MM_SHUFFLE(2, 3, 0, 1)));
    const uint64_t sums = uint64_t(_mm_cvtsi128_si64(_mm_shuffle_epi32(sum, _MM_SHUFFLE(2, 0, 2, 0))));
    return (uint32_t(sums) >> 8 & 0xFF00FF) | (uint32_t(sums >> 32) & 0xFF00FF00);
}
#endif

// u and v count from the centre of the first texel.
inline uint32_t FetchLinear(const RasterTexture& texture, uint32_t u, uint32_t v) {
    const uint32_t column = uint32_t(FixedFloor(int32_t(u)) >> 16), row = uint32_t(FixedFloor(int32_t(v)) >> 16);
    const uint32_t index = row * texture.width + column;
#if defined(__SSE2__)
    if (uint64_t(index) + texture.width + 1 < texture.count)
        return MixTexelsAtOnce(texture.texels + index, texture.texels + index + texture.width, u, v);
#endif
    return MixTexels(texture, index, u, v);
}

}
