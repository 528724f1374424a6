#pragma once
#include "framework/display/images/DDImage.h"
#include "framework/display/pixels/SurfaceLayouts.h"
#include "framework/display/screen/DDInterface.h"

// Runs a drawing, written once for any layout of pixels, on the locked surface of an image.
namespace Lumo {

template <class Pixel> Layout<Pixel> LayoutOf(const NativeDisplay& screen) {
    Layout<Pixel> layout;
    layout.red = {uint32_t(screen.mRedMask), screen.mRedShift, screen.mRedBits};
    layout.green = {uint32_t(screen.mGreenMask), screen.mGreenShift, screen.mGreenBits};
    layout.blue = {uint32_t(screen.mBlueMask), screen.mBlueShift, screen.mBlueBits};
    return layout;
}

// Calls draw(layout, canvas). False when the surface cannot be locked. With `orderMatters`, a drawing takes its quick
// form on 16-bit screens only when the channels are in the usual order.
template <class Draw> bool DrawOnSurface(DDImage& image, Draw draw, bool orderMatters = false) {
    if (!image.LockSurface()) return false;
    const platform::LockedPixels& locked = image.mLockInfo;
    const NativeDisplay& screen = *image.mDisplay;
    auto start = [&]<class Layout>(const Layout& layout) {
        using Pixel = typename Layout::Pixel;
        draw(layout, Canvas<Pixel>{reinterpret_cast<Pixel*>(locked.pixels), ptrdiff_t(locked.pitch / sizeof(Pixel))});
    };
    const uint32_t green = locked.format.green;
    const uint32_t spreadMask = green == 0x7E0 ? 0x07E0F81F : green == 0x3E0 ? 0x03E07C1F : 0;
    if (locked.format.bits == 32) {
        if (gDisplayRGBOrder) start(UsualLayout32());
        else start(LayoutOf<uint32_t>(screen));
    } else if (locked.format.bits == 16) {
        const bool spreads = spreadMask && (gDisplayRGBOrder || !orderMatters);
        if (spreads) start(SpreadLayout16{LayoutOf<uint16_t>(screen), spreadMask});
        else start(LayoutOf<uint16_t>(screen));
    }
    image.UnlockSurface();
    return true;
}

// Only the usual layout gets the widest loops.
template <class Layout, class Loop> void RunFor(const Layout&, const Loop& loop) {
    if constexpr (Layout::isUsual) RunWide(loop);
    else loop();
}

// Calls draw(texels), beginning with texel `start`. `words` are the picture's, or its palette's when it has one.
template <class Draw> void WithTexels(const MemoryImage& image, const uint32_t* words, ptrdiff_t start, Draw draw) {
    if (image.mPaletteIndices) draw(PaletteTexels{image.mPaletteIndices.get() + start, words});
    else draw(WordTexels{words + start});
}

}
