#pragma once
#include "framework/display/pixels/SurfaceLayouts.h"

// What becomes of one pixel of a surface when something is drawn over it, in any layout. Texels are the source's native
// words: alpha in the top byte, below it the colour weakened by that alpha, already in the surface's layout.
namespace Lumo {

template <class Layout> struct SurfaceMix {
    Layout layout;

    explicit SurfaceMix(const Layout& layout) : layout(layout) {}
    static Run RunOf(uint32_t texel) { return texel >> 24 == 0 ? Run::Skips : Run::Mixes; }
};

// Plain colours.

template <class Layout> struct FillOver : SurfaceMix<Layout> {
    using SurfaceMix<Layout>::layout;
    uint32_t share, rest;

    FillOver(const Layout& layout, const Color& color) : SurfaceMix<Layout>(layout), rest(256 - color.alpha) {
        const uint32_t alpha = color.alpha, half = Layout::is32 ? 127 : 128;
        share = layout.Join(Channels(color), [=](ChannelPlace c, uint32_t value) {
            return (((value * alpha + half) >> 8) + 1) * c.mask >> 8 & c.mask;
        });
    }
    uint32_t operator()(uint32_t old) const {
        if constexpr (Layout::is32) return share + layout.Faded(old, rest);
        return share + layout.Join({0, 0, 0}, [&](ChannelPlace c, uint32_t) {
            return ((old & c.mask) * rest + c.mask) >> 8 & c.mask;
        });
    }
};

template <class Layout> struct LineOver : SurfaceMix<Layout> {
    using SurfaceMix<Layout>::layout;
    uint32_t share, rest;

    LineOver(const Layout& layout, const Color& color)
        : SurfaceMix<Layout>(layout), rest(color.alpha == 255 ? 0 : 256 - color.alpha) {
        const uint32_t alpha = color.alpha;
        share = layout.Join(Channels(color), [=](ChannelPlace c, uint32_t value) {
            const uint32_t weakened = alpha == 255 ? value : (alpha * value + 128) >> 8;
            return (weakened * c.mask + (c.mask >> 1)) >> 8 & c.mask;
        });
    }
    uint32_t operator()(uint32_t old) const {
        return share + layout.Join({0, 0, 0}, [&](ChannelPlace c, uint32_t) {
            return ((old & c.mask) * rest + (c.mask >> 1)) >> 8 & c.mask;
        });
    }
};

template <class Layout> struct AddLight : SurfaceMix<Layout> {
    using SurfaceMix<Layout>::layout;
    Channels light;

    AddLight(const Layout& layout, const Color& color) : SurfaceMix<Layout>(layout), light(Light(color)) {
        light = {light.red >> (8 - layout.red.bits), light.green >> (8 - layout.green.bits),
                 light.blue >> (8 - layout.blue.bits)};
    }
    uint32_t operator()(uint32_t old) const { return layout.Added(old, light); }
};

// Pictures in their own colours.

template <class Layout> struct CopySolid : SurfaceMix<Layout> {
    explicit CopySolid(const Layout& layout) : SurfaceMix<Layout>(layout) {}
    uint32_t operator()(uint32_t, uint32_t texel) const { return texel; }
};

template <class Layout> struct CopyVisible : SurfaceMix<Layout> {
    explicit CopyVisible(const Layout& layout) : SurfaceMix<Layout>(layout) {}
    uint32_t operator()(uint32_t old, uint32_t texel) const { return Choose(texel >> 24, texel, old); }
};

template <class Layout> struct DrawNative : SurfaceMix<Layout> {
    explicit DrawNative(const Layout& layout) : SurfaceMix<Layout>(layout) {}
    static Run RunOf(uint32_t texel) { return DrawOntoOpaque::RunOf(texel); }
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        return texel + this->layout.QuickFaded(old, 256 - (texel >> 24));
    }
};

// The source's own 0xAARRGGBB instead of native words.
template <class Layout> struct DrawArgb : SurfaceMix<Layout> {
    explicit DrawArgb(const Layout& layout) : SurfaceMix<Layout>(layout) {}
    uint32_t operator()(uint32_t old, uint32_t texel) const { return this->layout.Covered(old, texel); }
};

template <class Layout> struct AddNative : SurfaceMix<Layout> {
    explicit AddNative(const Layout& layout) : SurfaceMix<Layout>(layout) {}
    static Run RunOf(uint32_t texel) { return texel & cNativeColor ? Run::Mixes : Run::Skips; }
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        return this->layout.Added(old, this->layout.Unpack(texel));
    }
};

// Tinted pictures.

template <class Layout> struct DrawNativeTinted : SurfaceMix<Layout> {
    using SurfaceMix<Layout>::layout;
    uint32_t alpha;
    Channels light;

    DrawNativeTinted(const Layout& layout, const Color& tint)
        : SurfaceMix<Layout>(layout), alpha(tint.alpha), light(Light(tint)) {}
    // A solid texel hides what was there altogether.
    uint32_t Rest(uint32_t texel) const {
        const uint32_t covered = (texel >> 24) * alpha / 255;
        return Choose(covered == 255, 0, 256 - covered);
    }
    uint32_t operator()(uint32_t old, uint32_t texel) const { return layout.Tinted(old, Rest(texel), texel, light); }
};

template <class Layout> struct DrawNativeGrey : DrawNativeTinted<Layout> {
    DrawNativeGrey(const Layout& layout, const Color& tint) : DrawNativeTinted<Layout>(layout, tint) {}
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        return this->layout.QuickGrey(old, this->Rest(texel), texel, this->light.red);
    }
};

template <class Layout> struct AddNativeTinted : AddNative<Layout> {
    Channels light;

    AddNativeTinted(const Layout& layout, const Color& tint) : AddNative<Layout>(layout), light(Light(tint)) {}
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        const Channels color = this->layout.Unpack(texel);
        return this->layout.Added(
            old, {color.red * light.red >> 8, color.green * light.green >> 8, color.blue * light.blue >> 8});
    }
};

// Stretched pictures round exactly in every layout.

template <class Layout> struct DrawStretched : SurfaceMix<Layout> {
    explicit DrawStretched(const Layout& layout) : SurfaceMix<Layout>(layout) {}
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        return Choose(texel >> 24, texel + this->layout.Faded(old, 256 - (texel >> 24)), old);
    }
};

template <class Layout> struct DrawStretchedTinted : DrawNativeTinted<Layout> {
    DrawStretchedTinted(const Layout& layout, const Color& tint) : DrawNativeTinted<Layout>(layout, tint) {}
    uint32_t operator()(uint32_t old, uint32_t texel) const {
        const uint32_t covered = (texel >> 24) * this->alpha / 255;
        return Choose(covered, this->layout.Tinted(old, 256 - covered, texel, this->light), old);
    }
};

// Turned pictures.

template <class Layout> struct DrawTurnedOn : SurfaceMix<Layout> {
    explicit DrawTurnedOn(const Layout& layout) : SurfaceMix<Layout>(layout) {}
    static uint32_t Weight(uint32_t weight) { return weight; }
    uint32_t operator()(uint32_t old, const Sample& sample) const {
        return this->layout.QuickFaded(old, 256 - sample.weight) +
               this->layout.Join({sample.red, sample.green, sample.blue},
                                 [](ChannelPlace c, uint32_t sum) { return sum >> (16 - c.bits) << c.shift; });
    }
};

template <class Layout> struct DrawTurnedTintedOn : SurfaceMix<Layout> {
    using SurfaceMix<Layout>::layout;
    uint32_t alpha;
    Channels factor;

    DrawTurnedTintedOn(const Layout& layout, const Color& tint)
        : SurfaceMix<Layout>(layout), alpha(tint.alpha), factor(tint.red + 1, tint.green + 1, tint.blue + 1) {}
    uint32_t Weight(uint32_t weight) const { return weight * alpha >> 8; }
    uint32_t operator()(uint32_t old, const Sample& sample) const {
        const uint32_t red = sample.red * factor.red >> (24 - layout.red.bits);
        const uint32_t green = sample.green * factor.green >> (24 - layout.green.bits);
        const uint32_t blue = (sample.blue >> 8) * factor.blue >> (16 - layout.blue.bits);
        return layout.Faded(old, 256 - sample.weight) +
               (red << layout.red.shift | green << layout.green.shift | blue << layout.blue.shift);
    }
};

template <class Layout> struct AddTurnedOn : SurfaceMix<Layout> {
    using SurfaceMix<Layout>::layout;
    Channels light;

    AddTurnedOn(const Layout& layout, const Color& tint) : SurfaceMix<Layout>(layout), light(Light(tint)) {}
    static uint32_t Weight(uint32_t weight) { return weight; }
    uint32_t operator()(uint32_t old, const Sample& sample) const {
        return layout.Added(old, {(sample.red >> (16 - layout.red.bits)) * light.red >> 8,
                                  sample.green * light.green >> (24 - layout.green.bits),
                                  sample.blue * light.blue >> (24 - layout.blue.bits)});
    }
};

}
