#pragma once
#include "framework/app/xml/XmlNode.h"
#include "game/graphic/effectors/Effector.h"
#include "game/graphic/effectors/Modifiers.h"

namespace ispy {

// Swings its node to and fro, a little unevenly. It counts as endless, so nothing waits for it.
class ShakeEffector : public graphic::Effector {
public:
    explicit ShakeEffector(const XmlNode& node);
    Lumo::Ref<Effector> Clone() const override { return new ShakeEffector(*this); }

    void Update(float seconds) override;
    void SkipIntoRamp();
    bool HasLimit() const { return maxTime > 0; }
    bool IsFinished() const override { return !active; }

protected:
    void Apply() override;

private:
    float GetAmplitude() const;

    float amplitude;  // in half turns
    float speed;      // of the phase
    float mostJitter;
    float maxTime, accTime;  // with a limit it swells until accTime, and dies down until maxTime
    Lumo::Ref<graphic::modifiers::BaseModifier> curve;
    float phase = 0, jitter = 0;
};

}
