#pragma once
#include "framework/display/Rect.h"
#include "platform/Window.h"

namespace Lumo {

inline platform::Box ToBox(const Rect& rect) { return {rect.x, rect.y, rect.width, rect.height}; }

}
