#pragma once
#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/EffectorWithTimeModifier.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Slides its node's offset along a straight line; the place itself stays. No board of this game uses it.
class OffsetEffector : public EffectorWithTimeModifier {
public:
    OffsetEffector(const TimeWindow& window, float fromX, float fromY, float toX, float toY,
                   const Lumo::Ref<modifiers::BaseModifier>& modifier = nullptr)
        : EffectorWithTimeModifier(window, modifier), from{fromX, fromY}, to{toX, toY} {}
    Lumo::Ref<Effector> Clone() const override { return new OffsetEffector(*this); }

    FloatPoint from;
    FloatPoint to;

protected:
    void Apply() override {
        FloatPoint point = LerpPoint(from, to, GetProgress());
        target->SetOffset(point.x, point.y);
    }
};

}
