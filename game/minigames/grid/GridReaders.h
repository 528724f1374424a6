#pragma once
#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/Point.h"

// Settings that the files of all games on a grid share. Values out of bounds are reported.

Point ReadGridSize(const XmlNode& node);  // "width" and "height": 1 to 64 each, or else (0, 0)
float ReadAnimTime(const XmlNode& node);  // "anim_time": 0 to 10 seconds
