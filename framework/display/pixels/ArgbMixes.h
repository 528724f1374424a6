#pragma once
#include <algorithm>
#include <cstdint>

#include "framework/display/Color.h"
#include "framework/display/pixels/PixelWalks.h"
#include "platform/display/PackedColor.h"

// What becomes of one pixel of a picture in memory, 0xAARRGGBB, when something is drawn over it. The loops of
// PixelWalks.h use these; none of them branches, so that the loops stay wide.
namespace Lumo {

using platform::cGreen;
using platform::cRedBlue;
using platform::Weakened;

struct Channels {
    uint32_t red, green, blue;

    Channels(uint32_t red, uint32_t green, uint32_t blue) : red(red), green(green), blue(blue) {}
    explicit Channels(uint32_t word) : red(word >> 16 & 255), green(word >> 8 & 255), blue(word & 255) {}
    explicit Channels(const Color& color) : red(color.red), green(color.green), blue(color.blue) {}
    uint32_t Word(uint32_t alpha) const { return alpha << 24 | red << 16 | green << 8 | blue; }
};

inline uint32_t Choose(bool first, uint32_t a, uint32_t b) {
    const uint32_t mask = 0u - uint32_t(first);
    return (a & mask) | (b & ~mask);
}

// Integer quotient of numbers below 2^24, with a result below 2^15. Processors divide many floats at once but integers
// one by one, and the rounding can't reach the next integer. A divisor of 0 counts as 1.
inline uint32_t Divide(uint32_t a, uint32_t b) { return uint32_t(int(float(int(a)) / float(int(std::max(b, 1u))))); }

// Normal drawing with a weight of 1 to 255 onto a pixel that may be transparent itself.
struct Over {
    uint32_t alpha;  // of the result
    uint32_t share;  // of the drawn colour, in 256ths

    Over(uint32_t old, uint32_t weight) {
        alpha = (old >> 24) + (255 - (old >> 24)) * weight / 255;
        share = Divide(weight * 255, alpha);
    }
    uint32_t Fade(uint32_t channels) const { return channels * (256 - share) >> 8; }
};

// Rounds every channel once.
inline uint32_t MixOver(uint32_t old, uint32_t color, uint32_t weight) {
    const Over over(old, weight);
    const auto mix = [&](uint32_t mask) {
        return ((color & mask) * over.share + (old & mask) * (256 - over.share)) >> 8 & mask;
    };
    return Choose(weight, over.alpha << 24 | mix(cRedBlue) | mix(cGreen), old);
}

// The old alpha stays.
inline uint32_t Add(uint32_t old, uint32_t light) { return (old & 0xFF000000) | platform::AddColors(old, light); }
inline uint32_t Add(uint32_t old, const Channels& light) { return Add(old, light.Word(0)); }

// Pictures in their own colours.

struct Copy {
    uint32_t operator()(uint32_t, uint32_t texel) const { return texel; }
};

struct DrawOntoOpaque {
    static Run RunOf(uint32_t texel) {
        return texel >> 24 == 0 ? Run::Skips : texel >> 24 == 255 ? Run::Covers : Run::Mixes;
    }
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        const uint32_t alpha = texel >> 24;
        const auto mix = [&](uint32_t mask) {
            return (((old & mask) * (256 - alpha) >> 8) + ((texel & mask) * alpha >> 8)) & mask;
        };
        return Choose(alpha == 255, texel, Choose(alpha == 0, old, 0xFF000000 | mix(cRedBlue) | mix(cGreen)));
    }
};

struct DrawOver {
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        const Over over(old, texel >> 24);
        const auto mix = [&](uint32_t mask) {
            return (over.Fade(old & mask) + ((texel & mask) * over.share >> 8)) & mask;
        };
        return Choose(texel >> 24, over.alpha << 24 | mix(cRedBlue) | mix(cGreen), old);
    }
};

struct AddWhole {
    uint32_t operator()(uint32_t old, uint32_t texel) const { return Add(old, texel); }
};

struct AddByAlpha {
    static Run RunOf(uint32_t texel) { return texel >> 24 == 0 ? Run::Skips : Run::Mixes; }
    uint32_t operator()(uint32_t old, uint32_t texel) const { return Add(old, Weakened(texel, texel >> 24)); }
};

// Tinted pictures.

struct DrawGrey {
    uint32_t alpha, grey;

    explicit DrawGrey(const Color& tint) : alpha(tint.alpha), grey(tint.red) {}
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        const uint32_t weight = (texel >> 24) * alpha / 255;
        const Over over(old, weight);
        const uint32_t redBlue = ((texel & cRedBlue) * grey >> 8 & cRedBlue) * over.share >> 8;
        const uint32_t green = (texel & cGreen) * over.share * grey >> 16;
        return Choose(weight,
                      over.alpha << 24 | ((over.Fade(old & cRedBlue) + redBlue) & cRedBlue) |
                          ((over.Fade(old & cGreen) + green) & cGreen),
                      old);
    }
};

struct DrawTinted {
    uint32_t alpha;
    Channels tint;

    explicit DrawTinted(const Color& tint) : alpha(tint.alpha), tint(tint) {}
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        constexpr uint32_t cRed = 0xFF0000, cBlue = 0xFF;
        const uint32_t weight = (texel >> 24) * alpha / 255;
        const Over over(old, weight);
        const uint32_t red = ((texel & cRed) * over.share >> 8) * tint.red >> 8;
        const uint32_t green = (texel & cGreen) * over.share * tint.green >> 16;
        const uint32_t blue = (texel & cBlue) * over.share * tint.blue >> 16;
        return Choose(weight,
                      over.alpha << 24 | ((over.Fade(old & cRed) + red) & cRed) |
                          ((over.Fade(old & cGreen) + green) & cGreen) | ((over.Fade(old & cBlue) + blue) & cBlue),
                      old);
    }
};

// The tint, weakened by its own alpha.
inline Channels Light(const Color& tint) {
    return {uint32_t(tint.alpha * tint.red / 255), uint32_t(tint.alpha * tint.green / 255),
            uint32_t(tint.alpha * tint.blue / 255)};
}

struct AddTinted {
    Channels light;

    explicit AddTinted(const Color& tint) : light(Light(tint)) {}
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        const Channels color(texel);
        return Add(old, {color.red * light.red >> 8, color.green * light.green >> 8, color.blue * light.blue >> 8});
    }
};

struct AddTintedByAlpha : AddByAlpha {
    Channels light;

    explicit AddTintedByAlpha(const Color& tint) : light(Light(tint)) {}
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        const Channels color(texel);
        const uint32_t alpha = texel >> 24;
        return Add(old, {color.red * light.red * alpha >> 16, color.green * light.green * alpha >> 16,
                         (color.blue * light.blue >> 8) * alpha >> 8});
    }
};

// Tinted and stretched pictures round in another order.

struct StretchTinted {
    uint32_t alpha;
    Channels tint;

    explicit StretchTinted(const Color& tint) : alpha(tint.alpha), tint(tint) {}
    uint32_t Weight(uint32_t texel) const { return (texel >> 24) * alpha >> 8; }
    Channels Tinted(uint32_t texel, uint32_t share) const {
        const Channels color(texel);
        return {share * (color.red * tint.red >> 8) >> 8, share * (color.green * tint.green >> 8) >> 8,
                share * (color.blue * tint.blue >> 8) >> 8};
    }
};

struct DrawStretchTinted : StretchTinted {
    using StretchTinted::StretchTinted;
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        const uint32_t weight = Weight(texel);
        const Over over(old, weight);
        const Channels under(old), color = Tinted(texel, over.share);
        return Choose(weight,
                      Channels(over.Fade(under.red) + color.red, over.Fade(under.green) + color.green,
                               over.Fade(under.blue) + color.blue)
                          .Word(over.alpha),
                      old);
    }
};

struct AddStretchTinted : StretchTinted {
    using StretchTinted::StretchTinted;
    uint32_t operator()(uint32_t old, uint32_t texel) const { return Add(old, Tinted(texel, Weight(texel))); }
};

// Turned pictures; a white tint leaves them as they are.

struct DrawTurned {
    uint32_t alpha;
    Channels factor;

    explicit DrawTurned(const Color& tint)
        : alpha(tint == Color::White ? 256 : tint.alpha), factor(tint.red + 1, tint.green + 1, tint.blue + 1) {}
    uint32_t Weight(uint32_t weight) const { return weight * alpha >> 8; }
    uint32_t operator()(uint32_t old, const Sample& sample) const {
        const Channels color(sample.red * factor.red >> 16, sample.green * factor.green >> 16,
                             sample.blue * factor.blue >> 16);
        const Channels under(old);
        const uint32_t oldAlpha = old >> 24, rest = 256 - sample.weight;
        const uint32_t whole = 256 - ((256 - oldAlpha) * rest >> 8);
        const auto mix = [&](uint32_t below, uint32_t above) {
            return Divide((below * oldAlpha >> 8) * rest + (above << 8), whole);
        };
        const Channels mixed(mix(under.red, color.red), mix(under.green, color.green), mix(under.blue, color.blue));
        return Choose(sample.weight > 250, color.Word(255), Choose(sample.weight, mixed.Word(whole - 1), old));
    }
};

struct AddTurned {
    Channels light;

    explicit AddTurned(const Color& tint) : light(tint == Color::White ? Channels(256, 256, 256) : Light(tint)) {}
    uint32_t Weight(uint32_t weight) const { return weight; }
    uint32_t operator()(uint32_t old, const Sample& sample) const {
        return Add(old, {(sample.red >> 8) * light.red >> 8, (sample.green >> 8) * light.green >> 8,
                         (sample.blue >> 8) * light.blue >> 8});
    }
};

}
