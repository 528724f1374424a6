#pragma once
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/Color.h"
#include "framework/display/geometry/FloatPoint.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"
#include "game/graphic/effectors/TimeWindow.h"

// Values that take several attributes, or a text of their own. What is missing reads 0.

Rect ReadXmlRect(const XmlNode& node, const std::string& x, const std::string& y, const std::string& width,
                 const std::string& height);
Point ReadXmlIntPair(const XmlNode& node, const std::string& first, const std::string& second);
FloatPoint ReadXmlFloatPair(const XmlNode& node, const std::string& first, const std::string& second);

// "name_x" and "name_y", or the one number "name" for both.
FloatPoint ReadXYPair(const std::string& name, const XmlNode& node);
graphic::TimeWindow ReadStartEnd(const XmlNode& node);

// "RRGGBBAA". A shorter text is opaque black, a character that is no digit counts as 0.
Color ParseHexColor(const std::string& text);
Color ReadColorAttribute(const XmlNode& node, const std::string& attribute);

// Gives the effect sounds of all "Sound" children their names; false without the node.
bool LoadSoundList(const XmlNode& node);

// The children of a name, up to the first child of any kind that is no element: in some files a comment ends a list.
std::vector<XmlNode> GetLeadingChildren(const XmlNode& parent, const std::string& name);
