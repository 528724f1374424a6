#pragma once
#include "framework/display/geometry/Rect.h"
#include "platform/window/Window.h"

namespace Lumo {

inline platform::Box ToBox(const Rect& rect) { return {rect.x, rect.y, rect.width, rect.height}; }

}
