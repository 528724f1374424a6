#pragma once
#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Grows or shrinks its node evenly.
class ScaleEffector : public Effector {
public:
    ScaleEffector(const TimeWindow& window, float from, float to) : Effector(window), from(from), to(to) {}
    Lumo::Ref<Effector> Clone() const override { return new ScaleEffector(*this); }

    float from;
    float to;

protected:
    void Apply() override { target->SetScale(Lerp(from, to, GetLinearProgress())); }
};

}
