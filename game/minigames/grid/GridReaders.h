#pragma once
#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/Point.h"

// What the files of all games on a grid say alike. What is out of bounds is told.

Point ReadGridSize(const XmlNode& node);  // "width" and "height": 1 to 64 each, or else (0, 0)
float ReadAnimTime(const XmlNode& node);  // "anim_time": 0 to 10 seconds
