#include "game/ispy/effects/effectors/ShakeEffector.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/Graphic.h"

namespace ispy {

static Lumo::Ref<graphic::modifiers::BaseModifier> ReadShakeCurve(const XmlNode& node) {
    if (node.GetString("func") == std::string("smooth")) return new graphic::modifiers::FullArc;
    const auto curve = ReadCurveModifier(node);
    return curve ? curve : Lumo::MakeRef<graphic::modifiers::BaseModifier>();
}

ShakeEffector::ShakeEffector(const XmlNode& node)
    : Effector({0, 1, true}),
      amplitude(node.GetFloat("amp")),
      speed(node.GetFloat("speed")),
      mostJitter(std::abs(speed * node.GetFloat("rand"))),
      maxTime(node.GetFloat("max_time")),
      accTime(node.GetFloat("acc_time")),
      curve(ReadShakeCurve(node)) {}

void ShakeEffector::Update(float seconds) {
    if (HasLimit() && time > maxTime) return Finish();
    const float chance = float(RandomBelow(200) - 100) / 1000;
    jitter = std::clamp(jitter + chance, -mostJitter, mostJitter);
    phase = std::fmod(phase + seconds * (1 + chance) * (jitter + speed), 2 * std::numbers::pi_v<float>);
    Effector::Update(seconds);
}

void ShakeEffector::SkipIntoRamp() {
    time += 0.3f * accTime;
    Update(0);
}

void ShakeEffector::Apply() { target->SetAngle(GetAmplitude() * std::sin(phase) * std::numbers::pi_v<float>); }

float ShakeEffector::GetAmplitude() const {
    if (!HasLimit()) return amplitude;
    if (time < std::min(accTime, maxTime)) return amplitude * FloatRange{0, accTime}.Progress(time);
    return amplitude * (1 - curve->Apply(FloatRange{accTime, maxTime}.Progress(time)));
}

}
