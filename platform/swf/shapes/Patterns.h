#pragma once
#include "platform/swf/shapes/Mesh.h"

// Fills with a picture. Handlers neither repeat a bitmap nor continue its border, so both are done here, once.
namespace swf {

// The pattern that looks like a gradient.
Fill PaintGradient(const Fill& gradient, RenderHandler& handler, Allowance& allowance);

// Adds the strips to the mesh, cut wherever they leave the pattern's bitmap.
void LayPattern(const Fill& pattern, const std::vector<Strip>& strips, Mesh& mesh, Allowance& allowance);

}
