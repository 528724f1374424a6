#pragma once
#include "framework/display/Graphics.h"
#include "game/graphic/Numbers.h"

// At whole coordinates the picture is copied. Without 3D that is exact and quick, while a picture drawn between pixels
// loses its rim.
inline void DrawImageAt(Lumo::Graphics& graphics, Lumo::Image* image, FloatPoint corner) {
    const int x = TruncateToInt(corner.x), y = TruncateToInt(corner.y);
    if (float(x) == corner.x && float(y) == corner.y) graphics.DrawImage(image, x, y);
    else graphics.DrawImageF(image, corner.x, corner.y);
}
