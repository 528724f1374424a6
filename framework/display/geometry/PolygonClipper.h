#pragma once
#include <vector>

#include "framework/display/geometry/Rect.h"
#include "platform/display/TriangleDevice.h"

// Cuts the 3D renderer's polygons along straight bounds; corners that a cut adds are interpolated.
namespace Lumo {

using VertexList = std::vector<platform::TLVertex>;
using VertexComponent = float platform::TLVertex::*;

platform::TLVertex InterpolateVertex(const platform::TLVertex& a, const platform::TLVertex& b, float fraction);

// Min keeps what is at or above the bound, Max what is below it.
VertexList ClipListMin(const VertexList& list, VertexComponent component, float bound);
VertexList ClipListMax(const VertexList& list, VertexComponent component, float bound);

VertexList ClipToRect(const VertexList& list, const Rect& rect);
VertexList ClipToUnitTexCoords(const VertexList& list);

}
