#pragma once
#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/EffectorWithTimeModifier.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Moves its node's centre along a straight line.
class MoveEffector : public EffectorWithTimeModifier {
public:
    MoveEffector(const TimeWindow& window, float fromX, float fromY, float toX, float toY,
                 const Lumo::Ref<modifiers::BaseModifier>& modifier = nullptr)
        : EffectorWithTimeModifier(window, modifier), from{fromX, fromY}, to{toX, toY} {}
    Lumo::Ref<Effector> Clone() const override { return new MoveEffector(*this); }

    FloatPoint GetCurrentPoint() const { return LerpPoint(from, to, GetProgress()); }

    FloatPoint from;
    FloatPoint to;

protected:
    void Apply() override {
        FloatPoint point = GetCurrentPoint();
        target->SetCenter(point.x, point.y);
    }
};

}
