#include "game/graphic/effectors/Modifiers.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>

#include "framework/app/xml/XmlNode.h"

namespace {
constexpr float Pi = std::numbers::pi_v<float>;
}

float CosInterpolate(float t, float a, float b) {
    float first = std::cos(a);
    float last = std::cos(b);
    return (std::cos(a + (b - a) * std::min(t, 1.0f)) - first) / (last - first);
}

float CosEaseInOut(float t) { return CosInterpolate(t, 0, Pi); }

namespace graphic::modifiers {

float SinExpand::Apply(float t) const { return CosInterpolate(t, 0, Pi / 2); }

float SinDiminish::Apply(float t) const { return CosInterpolate(t, Pi / 2, Pi); }

}

Lumo::Ref<graphic::modifiers::BaseModifier> ReadCurveModifier(const XmlNode& element) {
    std::string curve = element.GetString("func");
    // Data files rely on "smooth" being the same as "inc".
    if (curve == "inc" || curve == "smooth") return new graphic::modifiers::SinExpand;
    if (curve == "dec") return new graphic::modifiers::SinDiminish;
    return nullptr;
}

float EaseOutIn(float t) {
    const float half = 0.5f * std::sin(std::numbers::pi_v<float> * t);
    return t <= 0.5f ? half : 1 - half;
}
