#pragma once
#include <cstdint>
#include <memory>

#include "platform/window/Window.h"

// Pictures that the display works with: the screen, its buffers and textures. They live in ordinary memory.
namespace platform {

// Negative: a failure, one of the codes that GetDirectXErrorString names.
using Result = int32_t;
inline bool Failed(Result result) { return result < 0; }

struct PixelFormat {
    int bits = 32;
    uint32_t red = 0xFF0000, green = 0xFF00, blue = 0xFF, alpha = 0;
    bool palette = false;  // 8-bit indices
    friend bool operator==(const PixelFormat&, const PixelFormat&) = default;
};

struct LockedPixels {
    uint8_t* pixels = nullptr;
    int pitch = 0;  // bytes from row to row
    PixelFormat format;
};

class Surface {
public:
    virtual ~Surface() = default;

    virtual int Width() const = 0;
    virtual int Height() const = 0;
    virtual const PixelFormat& Format() const = 0;

    // Locks nest, and blits work on locked surfaces.
    virtual Result Lock(LockedPixels& locked) = 0;
    virtual Result Unlock() = 0;

    // An empty rectangle, or one that leaves its surface, fails and draws nothing. Sizes may differ: the nearest pixel
    // is taken, or with `smooth` a mixture (32 bits only). With `keyed`, pixels of the source's key colour are skipped.
    virtual Result Blt(const Box& destination, Surface& source, const Box& from, bool keyed = false,
                       bool smooth = false) = 0;
    virtual void SetColorKey(uint32_t key) = 0;  // compared without the top byte

    virtual void SetPalette(const uint32_t* colors) = 0;  // 256 colours, for textures of indices
};
using SurfacePointer = std::shared_ptr<Surface>;

}
