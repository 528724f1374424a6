#include "platform/display/MemorySurface.h"

#include <algorithm>

#include "platform/display/DisplayDevice.h"
#include "platform/display/SurfaceBlits.h"
#include "platform/system/ResultCodes.h"

namespace platform {

MemorySurface::MemorySurface(int width, int height, const PixelFormat& format)
    : width(width), height(height), format(format) {
    const size_t bytes = size_t(Pitch()) * height;
    pixels.reset(static_cast<uint8_t*>(NewPixelMemory(bytes)));
    std::fill_n(pixels.get(), bytes, 0);
}

Result MemorySurface::Lock(LockedPixels& locked) {
    if (Result failure = ChosenFailure("Lock")) return failure;
    locked = {pixels.get(), Pitch(), format};
    return 0;
}

void MemorySurface::SetPalette(const uint32_t* colors) {
    if (!palette) palette = std::make_unique<uint32_t[]>(256);
    std::copy_n(colors, 256, palette.get());
}

bool MemorySurface::Holds(const Box& box) const {
    return box.width > 0 && box.height > 0 && box.x >= 0 && box.y >= 0 && box.width <= width - box.x &&
           box.height <= height - box.y;
}

Result MemorySurface::Blt(const Box& destination, Surface& source, const Box& from, bool keyed, bool smooth) {
    if (Result failure = ChosenFailure("Blt")) return failure;
    auto& other = static_cast<MemorySurface&>(source);
    if (!other.Holds(from) || destination.width <= 0 || destination.height <= 0) return DDERR_INVALIDRECT;
    if (!Holds(destination) && !cutsOff) return DDERR_INVALIDRECT;
    if (format.bits != other.format.bits || (format.bits != 16 && format.bits != 32)) return DDERR_UNSUPPORTED;

    int left = std::max(destination.x, 0), right = std::min(destination.x + destination.width, width);
    int top = std::max(destination.y, 0), bottom = std::min(destination.y + destination.height, height);
    if (left >= right || top >= bottom) return 0;

    BlitJob job;
    job.to = {pixels.get(), Pitch()};
    job.from = {other.pixels.get(), other.Pitch()};
    job.destination = destination;
    job.source = from;
    job.visible = {left, top, right - left, bottom - top};
    job.keyed = keyed;
    job.key = other.colorKey;
    job.smooth = smooth;
    if (format.bits == 32) Blit32(job);
    else Blit16(job);
    return 0;
}

}
