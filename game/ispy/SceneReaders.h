#pragma once
#include <algorithm>
#include <numbers>
#include <string>

#include "framework/app/basics/TextUtils.h"
#include "framework/app/xml/XmlNode.h"

namespace ispy {

// Values of scene files.

inline bool ReadBool(const XmlNode& node, const std::string& attribute, bool absent) {
    return node.HasAttribute(attribute) ? node.GetBool(attribute) : absent;
}

inline float ReadFloat(const XmlNode& node, const std::string& attribute, float absent) {
    return node.HasAttribute(attribute) ? node.GetFloat(attribute) : absent;
}

inline float ReadAngle(const XmlNode& node, const std::string& attribute) {
    return node.GetFloat(attribute) / 180 * std::numbers::pi_v<float>;
}

inline float ReadScale(const XmlNode& node) { return std::clamp(node.GetFloat("scale"), -1000.0f, 1000.0f); }

// Seconds during which the mouse does nothing, so there must not be too many.
inline float ReadWaitingTime(const XmlNode& node, const std::string& attribute, float absent) {
    return std::clamp(ReadFloat(node, attribute, absent), 0.0f, 60.0f);
}

// Keeps coordinates so small that their sums always fit an int.
template <class Number> Number LimitPlace(Number value) { return std::clamp<Number>(value, -1'000'000, 1'000'000); }

inline float ReadSceneNumber(const XmlNode& node, const std::string& attribute) {
    return LimitPlace(node.GetFloat(attribute));
}

inline FloatPoint ReadScenePoint(const XmlNode& node, const std::string& x, const std::string& y) {
    return {ReadSceneNumber(node, x), ReadSceneNumber(node, y)};
}

inline Point ReadScenePair(const XmlNode& node, const std::string& attribute) {
    const Point point = ParseIntPair(node.GetString(attribute));
    return {LimitPlace(point.x), LimitPlace(point.y)};
}

inline Rect ReadSceneRect(const XmlNode& node, const std::string& attribute) {
    const Rect rect = ParseIntRect(node.GetString(attribute));
    return {LimitPlace(rect.x), LimitPlace(rect.y), LimitPlace(rect.width), LimitPlace(rect.height)};
}

}
