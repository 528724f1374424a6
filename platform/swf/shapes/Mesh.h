#pragma once
#include "platform/swf/shapes/Outline.h"
#include "platform/swf/shapes/Trapezoids.h"

namespace swf {

// Triangles that are painted alike: with the bitmap, or else with the colour.
struct Patch {
    std::vector<Strip> strips;
    Rgba color{};
    std::shared_ptr<BitmapInfo> bitmap{};
    Matrix shapeToBitmap{};
    bool smooth = false;
};

// A shape ready to be drawn.
using Mesh = std::vector<Patch>;

// Curves become lines that stray from them by `tolerance` at most. A unit of the allowance is about one point.
Mesh Tessellate(const Outline& outline, RenderHandler& handler, Allowance& allowance, float tolerance = 3);

}
