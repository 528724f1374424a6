#pragma once
#include <vector>

#include "framework/display/Color.h"
#include "framework/display/geometry/Matrix3.h"
#include "framework/display/geometry/Rect.h"
#include "framework/display/geometry/TriVertex.h"

namespace Lumo {

class MemoryImage;

// What turned, stretched and free-form drawing need, whether they go into memory or onto a surface.

// The part of the source rectangle that lies in a picture of the given size. `x`, `y` and the centre move along, so
// that every texel stays where it was.
Rect CutToPicture(const Rect& source, int width, int height, float& x, float& y, float& centerX, float& centerY);

// Where a turned picture can be seen; false when nowhere.
bool RotatedBlitBounds(const Rect& clip, const Rect& source, float x, float y, float centerX, float centerY,
                       double angle, DRect& bounds);

// Cuts a stretched drawing to the clip; false when nothing is left.
bool StretchClip(const Rect& destination, const Rect& clip, const Rect& source, Rect& clippedDestination,
                 DRect& clippedSource);
bool StretchMirrorClip(const Rect& destination, const Rect& clip, const Rect& source, Rect& clippedDestination,
                       DRect& clippedSource);

// Draws the source's area over the whole clipped rectangle, mixing neighbours; colours and modes play no part.
// With `copies`, colour and alpha replace what was there, for a picture that is drawn elsewhere afterwards.
void FilteredStretchBlt(MemoryImage& destination, MemoryImage& source, const Rect& clippedDestination,
                        const DRect& clippedSource, bool copies = false);

// Textured triangles into pixels of any layout that the rasterizer knows; `pitch` counts bytes.
void MatrixBlitToRaster(const Rect& source, MemoryImage& image, float x, float y, const Matrix3& matrix,
                        const Rect& clip, const Color& color, void* pixels, int pitch, int format, bool linearBlend);
void TrianglesBlitToRaster(const TriVertex triangles[][3], int count, MemoryImage& image, const Rect& clip,
                           const Color& color, void* pixels, int pitch, int format, float offsetX, float offsetY,
                           bool linearBlend);

}
