#pragma once
#include <algorithm>
#include <cstdint>

#include "platform/display/PackedColor.h"
#include "platform/display/TriangleShape.h"
#include "platform/display/WideLoop.h"

// What happens to a short row of pixels of a triangle: texels are fetched, coloured and blended. All are 0xAARRGGBB,
// and the loops are written for RunWide.
namespace platform {

constexpr int cMostPixels = 256;                   // in one row
constexpr int cMostColumns = 2 * cMostPixels + 2;  // of the texture, for one row

struct Texels {
    const uint32_t* texels = nullptr;
    int width = 0, height = 0;

    const uint32_t* Row(int y) const { return texels + int64_t(std::clamp(y, 0, height - 1)) * width; }
    uint32_t At(int x, int y) const {
        return texels[std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1)];
    }
};

// Mixes all four channels; the weight, 0 to 255, is b's.
inline uint32_t Between(uint32_t a, uint32_t b, uint32_t weight) {
    const auto mix = [=](uint32_t a, uint32_t b) { return ((a << 8) + (b - a) * weight + 0x800080) >> 8 & cRedBlue; };
    return mix(a & cRedBlue, b & cRedBlue) | mix(a >> 8 & cRedBlue, b >> 8 & cRedBlue) << 8;
}

inline uint32_t Weight(int position) { return uint32_t(position) >> 8 & 255; }

// The fetching functions may return a pointer into the texture itself instead of filling `out`.

inline const uint32_t* NearestTexels(const Texels& texture, Steps u, Steps v, int count, uint32_t* out) {
    const int first = u.start >> 16;
    if (v.step == 0 && u.step == 0x10000 && first >= 0 && first + count <= texture.width)
        return texture.Row(v.start >> 16) + first;
    NO_OVERLAP
    for (int i = 0; i < count; ++i) out[i] = texture.At(u.At(i) >> 16, v.At(i) >> 16);
    return out;
}

// Columns `first` to `first + count - 1` of the picture at height v.
inline const uint32_t* TextureLine(const Texels& texture, int v, int first, int count, uint32_t* out) {
    const uint32_t weight = Weight(v);
    const uint32_t *upper = texture.Row(v >> 16), *lower = texture.Row((v >> 16) + 1);
    if (weight == 0 && first >= 0 && first + count <= texture.width) return upper + first;

    const int from = std::clamp(-first, 0, count - 1), to = std::clamp(texture.width - first, from + 1, count);
    const int start = std::clamp(first + from, 0, texture.width - 1) - from;
    upper += start;
    lower += start;
    NO_OVERLAP
    for (int i = from; i < to; ++i) out[i] = Between(upper[i], lower[i], weight);
    std::fill(out, out + from, out[from]);
    std::fill(out + to, out + count, out[to - 1]);
    return out;
}

inline const uint32_t* LevelTexels(const Texels& texture, Steps u, int v, int count, uint32_t* out) {
    uint32_t columns[cMostColumns];
    const bool unscaled = u.step == 0x10000, exact = unscaled && Weight(u.start) == 0;
    const int first = std::min(u.start, u.At(count - 1)) >> 16, last = std::max(u.start, u.At(count - 1)) >> 16;
    if (exact) return TextureLine(texture, v, first, count, out);

    const uint32_t* line = TextureLine(texture, v, first, last - first + 2, columns);
    if (unscaled) {
        NO_OVERLAP
        for (int i = 0; i < count; ++i) out[i] = Between(line[i], line[i + 1], Weight(u.start));
        return out;
    }
    u.start -= first * 0x10000;
    NO_OVERLAP
    for (int i = 0; i < count; ++i) {
        const int at = u.At(i);
        out[i] = Between(line[at >> 16], line[(at >> 16) + 1], Weight(at));
    }
    return out;
}

inline const uint32_t* FilteredTexels(const Texels& texture, Steps u, Steps v, int count, uint32_t* out) {
    u.start -= 0x8000;  // weights count from texel centres
    v.start -= 0x8000;
    if (v.step == 0 && std::abs(u.step) <= 0x20000) return LevelTexels(texture, u, v.start, count, out);
    NO_OVERLAP
    for (int i = 0; i < count; ++i) {
        const int x = u.At(i) >> 16, y = v.At(i) >> 16;
        const uint32_t weight = Weight(u.At(i));
        out[i] = Between(Between(texture.At(x, y), texture.At(x + 1, y), weight),
                         Between(texture.At(x, y + 1), texture.At(x + 1, y + 1), weight), Weight(v.At(i)));
    }
    return out;
}

// Texels times colours, where 255 leaves a channel as it is. color(i) is that of pixel i.
template <class Colors> const uint32_t* Tinted(const uint32_t* texels, Colors color, int count, uint32_t* out) {
    NO_OVERLAP
    for (int i = 0; i < count; ++i) {
        const uint32_t texel = texels[i], tint = color(i);
        const auto channel = [=](int shift) {
            const uint32_t factor = tint >> shift & 255;
            return (texel >> shift & 255) * (factor + (factor >> 7)) >> 8 << shift;
        };
        out[i] = channel(24) | channel(16) | channel(8) | channel(0);
    }
    return out;
}

// The source, whole or times its alpha, plus the destination, whole or times what that alpha leaves.
template <bool sourceByAlpha, bool destinationByAlpha> void Blend(uint32_t* to, const uint32_t* texels, int count) {
    NO_OVERLAP
    for (int i = 0; i < count; ++i) {
        const uint32_t alpha = texels[i] >> 24;
        const uint32_t source = sourceByAlpha ? Weakened(texels[i], alpha + 1) : texels[i];
        const uint32_t under = destinationByAlpha ? Weakened(to[i], 256 - alpha) : to[i];
        // When alpha weighs both parts, they never add up to more than 255.
        to[i] = sourceByAlpha && destinationByAlpha ? source + under : AddColors(source, under);
    }
}

// What a rectangle of pixels is painted with.
struct PixelJob {
    Texels texture;  // without texels the colour is drawn
    bool filtered = false;
    bool sourceByAlpha = true, destinationByAlpha = true;
    uint32_t color = 0;
    bool oneColor = true;
    Slope u{}, v{};
    Slope channels[4]{};  // alpha, red, green, blue; unused with one colour

    // Paints `count` pixels from column x of row y; both count from the rectangle's corner.
    void Paint(uint32_t* to, int x, int y, int count) const {
        uint32_t row[cMostPixels];
        const uint32_t* texels = row;
        if (!texture.texels) std::fill(row, row + count, oneColor ? color : ~0u);
        else if (filtered) texels = FilteredTexels(texture, u.RowFrom(x, y), v.RowFrom(x, y), count, row);
        else texels = NearestTexels(texture, u.RowFrom(x, y), v.RowFrom(x, y), count, row);

        if (!oneColor) {
            Steps part[4];
            for (int i = 0; i < 4; ++i) part[i] = channels[i].RowFrom(x, y);
            const auto tint = [=](int i) {
                const auto channel = [=](int number) { return uint32_t(part[number].At(i)) >> 16; };
                return channel(0) << 24 | channel(1) << 16 | channel(2) << 8 | channel(3);
            };
            texels = Tinted(texels, tint, count, row);
        } else if (texture.texels && color != ~0u) {
            const auto tint = [color = color](int) { return color; };
            texels = Tinted(texels, tint, count, row);
        }

        if (sourceByAlpha)
            destinationByAlpha ? Blend<true, true>(to, texels, count) : Blend<true, false>(to, texels, count);
        else destinationByAlpha ? Blend<false, true>(to, texels, count) : Blend<false, false>(to, texels, count);
    }
};

}
