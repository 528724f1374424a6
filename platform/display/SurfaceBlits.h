#pragma once
#include <cstddef>
#include <cstdint>

#include "platform/window/Window.h"

// The pixel loops behind Surface::Blt.
namespace platform {

struct PixelRows {
    uint8_t* pixels = nullptr;
    int pitch = 0;

    template <class Pixel> Pixel* At(int x, int y) const {
        return reinterpret_cast<Pixel*>(pixels + std::ptrdiff_t(y) * pitch) + x;
    }
};

struct BlitJob {
    PixelRows to, from;
    Box destination, source;  // differing sizes stretch
    Box visible;              // the part of the destination to draw
    bool keyed = false;
    uint32_t key = 0;
    bool smooth = false;
};

void Blit16(const BlitJob& job);
void Blit32(const BlitJob& job);

}
