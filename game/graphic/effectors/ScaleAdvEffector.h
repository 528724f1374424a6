#pragma once
#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/EffectorWithTimeModifier.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Scales its node differently across and down.
class ScaleAdvEffector : public EffectorWithTimeModifier {
public:
    ScaleAdvEffector(const TimeWindow& window, float fromX, float toX, float fromY, float toY,
                     const Lumo::Ref<modifiers::BaseModifier>& modifier = nullptr)
        : EffectorWithTimeModifier(window, modifier), from{fromX, fromY}, to{toX, toY} {}
    Lumo::Ref<Effector> Clone() const override { return new ScaleAdvEffector(*this); }

    FloatPoint from;
    FloatPoint to;

protected:
    bool IsReplacedBy(const Effector& newer) const override { return dynamic_cast<const ScaleAdvEffector*>(&newer); }
    void Apply() override {
        FloatPoint scale = LerpPoint(from, to, GetProgress());
        target->SetScaleX(scale.x);
        target->SetScaleY(scale.y);
    }
};

}
