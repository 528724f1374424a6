#pragma once
#include "platform/display/PixelMemory.h"
#include "platform/display/Surface.h"

namespace platform {

// The one kind of surface there is: pixels in ordinary memory, rows without gaps.
class MemorySurface : public Surface {
public:
    MemorySurface(int width, int height, const PixelFormat& format);

    int Width() const override { return width; }
    int Height() const override { return height; }
    const PixelFormat& Format() const override { return format; }

    Result Lock(LockedPixels& locked) override;
    Result Unlock() override { return 0; }
    Result Blt(const Box& destination, Surface& source, const Box& from, bool keyed, bool smooth) override;
    void SetColorKey(uint32_t key) override { colorKey = key; }
    void SetPalette(const uint32_t* colors) override;

    const uint32_t* Palette() const { return palette.get(); }
    void CutOffOutside() { cutsOff = true; }  // drawings that reach beyond the edge are cut, as on a screen
    void SwapPixels(MemorySurface& other) { pixels.swap(other.pixels); }

private:
    int Pitch() const { return width * (format.bits / 8); }
    bool Holds(const Box& box) const;

    int width;
    int height;
    PixelFormat format;
    std::unique_ptr<uint8_t[], FreePixelMemory> pixels;
    std::unique_ptr<uint32_t[]> palette;
    uint32_t colorKey = 0;
    bool cutsOff = false;
};

}
