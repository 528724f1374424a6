#pragma once
#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Fades its node.
class AlphaEffector : public Effector {
public:
    AlphaEffector(const TimeWindow& window, float from, float to) : Effector(window), from(from), to(to) {}
    Lumo::Ref<Effector> Clone() const override { return new AlphaEffector(*this); }

    float from;
    float to;

protected:
    bool IsReplacedBy(const Effector& newer) const override { return dynamic_cast<const AlphaEffector*>(&newer); }
    void Apply() override { target->SetAlpha(int(Lerp(from, to, GetLinearProgress()))); }
};

}
