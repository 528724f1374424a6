#pragma once
#include <algorithm>
#include <cstdint>
#include <type_traits>

#include "framework/display/pixels/ArgbMixes.h"

// How surfaces keep colours in a pixel, and the arithmetic that depends on it. The drawings on surfaces are written
// once and made for each of these layouts. Weights go from 0 to 256.
//
// A `pixel` comes from the surface. An `other` may be a picture's native word, which carries its alpha in the top byte
// even where pixels have 16 bits, so it must be masked before it is shifted or spread.
namespace Lumo {

constexpr uint32_t cNativeColor = 0xFFFFFF;  // the top byte of 32 bits is not colour

struct ChannelPlace {
    uint32_t mask = 0;
    int shift = 0;
    int bits = 0;
};

struct AnyPlaces {
    ChannelPlace red, green, blue;
};
struct UsualPlaces {
    static constexpr ChannelPlace red{0xFF0000, 16, 8}, green{0xFF00, 8, 8}, blue{0xFF, 0, 8};
};

template <class PixelType, class Places = AnyPlaces> struct Layout : Places {
    using Pixel = PixelType;
    static constexpr bool is32 = sizeof(Pixel) == 4;
    static constexpr bool isUsual = std::is_same_v<Places, UsualPlaces>;  // red and blue share a multiplication
    using Places::blue;
    using Places::green;
    using Places::red;

    // Builds a pixel by adding up part(channel, number) for each channel.
    template <class Part> uint32_t Join(const Channels& numbers, Part part) const {
        return part(red, numbers.red) + part(green, numbers.green) + part(blue, numbers.blue);
    }
    Channels Unpack(uint32_t pixel) const {
        return {(pixel & red.mask) >> red.shift, (pixel & green.mask) >> green.shift,
                (pixel & blue.mask) >> blue.shift};
    }
    uint32_t FromArgb(uint32_t argb) const {
        if constexpr (isUsual) return argb & 0xFFFFFF;
        return Join(Channels(argb), [](ChannelPlace c, uint32_t value) { return value >> (8 - c.bits) << c.shift; });
    }
    uint32_t ToArgb(uint32_t pixel) const {
        const Channels numbers = Unpack(pixel);
        const Channels bytes(numbers.red << (8 - red.bits), numbers.green << (8 - green.bits),
                             numbers.blue << (8 - blue.bits));
        return bytes.Word(255);
    }
    // What an opaque rectangle is filled with.
    uint32_t Solid(const Channels& numbers) const {
        if constexpr (is32) return Pack(numbers);
        return Join(numbers, [](ChannelPlace c, uint32_t value) { return (value + 1) * c.mask >> 8 & c.mask; });
    }
    // 0 to 255 for each channel, where 255 comes out one step below the brightest.
    uint32_t Pack(const Channels& numbers) const {
        return Join(numbers, [](ChannelPlace c, uint32_t value) { return value * c.mask >> 8 & c.mask; });
    }

    uint32_t Faded(uint32_t pixel, uint32_t weight) const {
        if constexpr (isUsual) return Weakened(pixel, weight);
        return Join({0, 0, 0}, [=](ChannelPlace c, uint32_t) { return (pixel & c.mask) * weight >> 8 & c.mask; });
    }
    uint32_t Mixed(uint32_t pixel, uint32_t weight, uint32_t other, uint32_t otherWeight) const {
        if constexpr (isUsual) {
            auto mix = [=](uint32_t mask) {
                return ((pixel & mask) * weight + (other & mask) * otherWeight) >> 8 & mask;
            };
            return mix(cRedBlue) | mix(cGreen);
        }
        return Tinted(pixel, weight, other, {otherWeight, otherWeight, otherWeight});
    }
    uint32_t Tinted(uint32_t pixel, uint32_t weight, uint32_t other, const Channels& otherWeights) const {
        return Join(otherWeights, [=](ChannelPlace c, uint32_t otherWeight) {
            return ((pixel & c.mask) * weight + (other & c.mask) * otherWeight) >> 8 & c.mask;
        });
    }
    // Adds, but stops at the channel's brightest value.
    uint32_t Added(uint32_t pixel, const Channels& addends) const {
        return Join(addends, [=](ChannelPlace c, uint32_t addend) {
            uint32_t most = c.mask >> c.shift;
            return std::min(((pixel & c.mask) >> c.shift) + addend, most) << c.shift;
        });
    }
    // 0xAARRGGBB over the pixel.
    uint32_t Covered(uint32_t pixel, uint32_t argb) const {
        uint32_t alpha = argb >> 24;
        if constexpr (isUsual) {
            auto mix = [=](uint32_t mask) {
                return ((pixel & mask) + (((argb & mask) - (pixel & mask)) * alpha >> 8)) & mask;
            };
            return mix(cRedBlue) | mix(cGreen);
        }
        return Join(Channels(argb), [=](ChannelPlace c, uint32_t value) {
            uint32_t share = is32 ? (value * alpha >> 8) * c.mask : value * alpha * c.mask >> 8;
            return ((pixel & c.mask) * (256 - alpha) + share + (c.mask >> 1)) >> 8 & c.mask;
        });
    }

    // As above, but a layout may round more coarsely to be quick.
    uint32_t QuickFaded(uint32_t pixel, uint32_t weight) const { return Faded(pixel, weight); }
    uint32_t QuickMixed(uint32_t pixel, uint32_t weight, uint32_t other, uint32_t otherWeight) const {
        return Mixed(pixel, weight, other, otherWeight);
    }
    uint32_t QuickGrey(uint32_t pixel, uint32_t weight, uint32_t other, uint32_t otherWeight) const {
        return Mixed(pixel, weight, other, otherWeight);
    }
};

using Layout16 = Layout<uint16_t>;
using Layout32 = Layout<uint32_t>;
using UsualLayout32 = Layout<uint32_t, UsualPlaces>;

// 565 and 555: the pixel is spread over 32 bits, so that one multiplication serves all channels. Weights have 5 bits.
struct SpreadLayout16 : Layout16 {
    uint32_t spreadMask = 0;

    uint32_t Spread(uint32_t pixel) const { return ((pixel & 0xFFFF) | pixel << 16) & spreadMask; }
    uint32_t Fold(uint32_t spread) const { return ((spread & spreadMask) | (spread & spreadMask) >> 16) & 0xFFFF; }

    uint32_t QuickFaded(uint32_t pixel, uint32_t weight) const { return Fold(Spread(pixel) * (weight >> 3) >> 5); }
    uint32_t QuickMixed(uint32_t pixel, uint32_t weight, uint32_t other, uint32_t otherWeight) const {
        return QuickFaded(pixel, weight) + QuickFaded(other, otherWeight);
    }
    uint32_t QuickGrey(uint32_t pixel, uint32_t weight, uint32_t other, uint32_t otherWeight) const {
        return Fold((Spread(pixel) * (weight >> 3) + Spread(other) * (otherWeight >> 3)) >> 5);
    }
    uint32_t Covered(uint32_t pixel, uint32_t argb) const {
        uint32_t source = Spread(FromArgb(argb)), old = Spread(pixel);
        return Fold(old + ((argb >> 27) * (source - old) >> 5));
    }
};

}
