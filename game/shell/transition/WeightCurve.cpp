#include "game/shell/transition/WeightCurve.h"

#include <algorithm>

#include "game/graphic/XmlReaders.h"

void WeightCurve::Load(const XmlNode& element) {
    points.clear();
    for (XmlNode point = element.GetChild("Point"); point.IsValid(); point.Next())
        points.push_back(ReadXmlFloatPair(point, "x", "y"));
    if (points.empty()) points = {{0, 1}};
}

float WeightCurve::At(float x) const {
    const auto next = std::find_if(points.begin(), points.end(), [x](const FloatPoint& point) { return x <= point.x; });
    if (next == points.begin()) return next->y;
    if (next == points.end()) return points.back().y;
    const FloatPoint& from = *std::prev(next);
    const float width = next->x - from.x;
    return width > 0.0001f ? from.y + (x - from.x) * (next->y - from.y) / width : from.y;
}
