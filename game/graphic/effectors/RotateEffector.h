#pragma once
#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Turns its node; angles in radians.
class RotateEffector : public Effector {
public:
    RotateEffector(const TimeWindow& window, float from, float to) : Effector(window), from(from), to(to) {}
    Lumo::Ref<Effector> Clone() const override { return new RotateEffector(*this); }

    float from;
    float to;

protected:
    bool IsReplacedBy(const Effector& newer) const override { return dynamic_cast<const RotateEffector*>(&newer); }
    void Apply() override { target->SetAngle(Lerp(from, to, GetLinearProgress())); }
};

}
