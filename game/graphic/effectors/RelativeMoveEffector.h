#pragma once
#include "game/graphic/effectors/MoveEffector.h"

namespace graphic {

// Moves its node along a line that starts from wherever the node stands when it takes the effector.
class RelativeMoveEffector : public MoveEffector {
public:
    RelativeMoveEffector(const TimeWindow& window, const Lumo::Ref<modifiers::BaseModifier>& modifier, float fromX,
                         float fromY, float toX, float toY)
        : MoveEffector(window, 0, 0, 0, 0, modifier), relativeFrom{fromX, fromY}, relativeTo{toX, toY} {}
    Lumo::Ref<Effector> Clone() const override { return new RelativeMoveEffector(*this); }

    void SetTarget(Graphic* node) override {
        MoveEffector::SetTarget(node);
        if (!node) return;
        from = AddPoints(node->center, relativeFrom);
        to = AddPoints(node->center, relativeTo);
    }

private:
    FloatPoint relativeFrom;
    FloatPoint relativeTo;
};

}
