#pragma once
#include <algorithm>
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/FloatPoint.h"

namespace ispy {

// Values of scene files.

inline bool ReadBool(const XmlNode& node, const std::string& attribute, bool absent) {
    return node.HasAttribute(attribute) ? node.GetBool(attribute) : absent;
}

// Near enough for all sums of places to fit whole numbers.
inline FloatPoint ReadScenePoint(const XmlNode& node, const std::string& x, const std::string& y) {
    constexpr float farthest = 1e6f;
    return {std::clamp(node.GetFloat(x), -farthest, farthest), std::clamp(node.GetFloat(y), -farthest, farthest)};
}

}
