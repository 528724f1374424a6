#pragma once
#include "framework/display/Color.h"
#include "framework/display/geometry/Rect.h"
#include "framework/display/geometry/TriVertex.h"
#include "framework/raster/SpanRoutine.h"

namespace Lumo {
class MemoryImage;
}

// Fills a strip of triangles: 0 1 2, then 1 3 2, 2 3 4 and so on. Its pixels go straight into `destination`, the first
// pixel of a picture whose rows are `pitch` bytes apart. The last column and row of `clip` are never written.
//
// The texture is optional and is blended in by its alpha; `linearBlend` filters it. `vertexColors` takes the colours of
// the vertices into account; without them and without a texture nothing is drawn.
void DrawTriangleStrip(const Rect& clip, const Color& color, const TriVertex* vertices, int count,
                       Lumo::MemoryImage* texture, void* destination, int pitch, int format, bool linearBlend,
                       bool vertexColors);
