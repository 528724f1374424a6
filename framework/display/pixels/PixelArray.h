#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <new>

namespace Lumo {

constexpr std::align_val_t cCacheLine{64};

struct FreePixels {
    void operator()(uint32_t* pixels) const { ::operator delete[](pixels, cCacheLine); }
};

// The pixels of a picture. They begin at a cache line, where wide loops are fastest, and a guard word follows the last.
using PixelArray = std::unique_ptr<uint32_t[], FreePixels>;

inline PixelArray NewPixels(size_t count) {
    constexpr uint32_t cGuard = 0x4BEEFADE;
    PixelArray pixels(new (cCacheLine) uint32_t[count + 1]);
    pixels[count] = cGuard;
    return pixels;
}

}
