#pragma once
#include "platform/display/TrianglePixels.h"

namespace platform {

// Draws the pixels of shapes, according to the device's states.
struct TrianglePainter {
    LockedPixels target;
    Box clip;
    Texels texture;  // without texels the shape's own colour is drawn
    bool filtered = false;
    bool sourceByAlpha = true, destinationByAlpha = true;

    void Fill(const TriangleShape& shape) const;
    void DrawLine(const TriangleShape& shape, const TLVertex& start,
                  const TLVertex& end) const;  // without the end's pixel

private:
    void Paint(const TriangleShape& shape, const Box& pixels) const;
};

// Pixels of any layout as 0xAARRGGBB and back. Layouts without alpha are opaque.
uint32_t ToArgb(uint32_t pixel, const PixelFormat& format);
uint32_t FromArgb(uint32_t argb, const PixelFormat& format);

}
