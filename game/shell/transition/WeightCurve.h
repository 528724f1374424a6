#pragma once
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/FloatPoint.h"

// A value interpolated between given points; 1 everywhere if there are none.
class WeightCurve {
public:
    void Load(const XmlNode& element);  // its "Point" children, in ascending x
    float At(float x) const;

private:
    std::vector<FloatPoint> points{{0, 1}};
};
