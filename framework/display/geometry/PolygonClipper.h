#pragma once
#include <vector>

#include "framework/display/geometry/Rect.h"
#include "platform/display/TriangleDevice.h"

// Cuts the polygons of the 3D road along straight bounds; what a cut adds lies evenly between its neighbours.
namespace Lumo {

using VertexList = std::vector<platform::TLVertex>;
using VertexComponent = float platform::TLVertex::*;

platform::TLVertex InterpolateVertex(const platform::TLVertex& a, const platform::TLVertex& b, float fraction);

// What lies at or above the bound, or below it.
VertexList ClipListMin(const VertexList& list, VertexComponent component, float bound);
VertexList ClipListMax(const VertexList& list, VertexComponent component, float bound);

VertexList ClipToRect(const VertexList& list, const Rect& rect);
VertexList ClipToUnitTexCoords(const VertexList& list);

}
