#pragma once
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/Color.h"
#include "framework/display/geometry/FloatPoint.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"
#include "game/graphic/effectors/TimeWindow.h"

// Values that take several attributes, or a text of their own. What is missing reads as 0.

// Places and sizes beyond this are reported and cut back to it, so that their sums and products fit an int.
constexpr int cCoordinateLimit = 10000;

int ReadCoordinate(const XmlNode& node, const std::string& attribute);
float ReadFloatCoordinate(const XmlNode& node, const std::string& attribute);
Rect ReadXmlRect(const XmlNode& node, const std::string& x, const std::string& y, const std::string& width,
                 const std::string& height);
Point ReadXmlIntPair(const XmlNode& node, const std::string& first, const std::string& second);
FloatPoint ReadXmlFloatPair(const XmlNode& node, const std::string& first, const std::string& second);

// "name_x" and "name_y", or the one number "name" for both.
FloatPoint ReadXYPair(const std::string& name, const XmlNode& node);
graphic::TimeWindow ReadStartEnd(const XmlNode& node);

Color ReadColorAttribute(const XmlNode& node, const std::string& attribute);  // "RRGGBBAA"

// The children with that name, up to the first child that is not an element: in some files a comment ends a list.
std::vector<XmlNode> GetLeadingChildren(const XmlNode& parent, const std::string& name);
