#pragma once
#include <vector>

#include "platform/swf/Allowance.h"
#include "platform/swf/Geometry.h"

namespace swf {

using Strip = std::vector<Point>;  // every three points in a row are a triangle

struct Segment {
    Point top, bottom;  // never level
};

// Covers what the segments enclose, by the even-odd rule, with level trapezoids. Neighbours share their corners
// exactly, so that no pixel between them is left out or painted twice, however they are turned.
std::vector<Strip> CutIntoTrapezoids(std::vector<Segment> segments, Allowance& allowance);

}
