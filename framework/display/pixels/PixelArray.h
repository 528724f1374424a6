#pragma once
#include <cstdint>
#include <memory>

#include "platform/display/PixelMemory.h"

namespace Lumo {

// The pixels of a picture. A guard word follows the last.
using PixelArray = std::unique_ptr<uint32_t[], platform::FreePixelMemory>;

inline PixelArray NewPixels(size_t count) {
    constexpr uint32_t cGuard = 0x4BEEFADE;
    PixelArray pixels(static_cast<uint32_t*>(platform::NewPixelMemory((count + 1) * sizeof cGuard)));
    pixels[count] = cGuard;
    return pixels;
}

}
