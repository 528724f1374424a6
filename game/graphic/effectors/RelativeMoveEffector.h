#pragma once
#include "game/graphic/effectors/MoveEffector.h"

namespace graphic {

// Moves its node along a line that starts from wherever the node stands when it takes the effector. Other movements of
// the node go on beside this one.
class RelativeMoveEffector : public MoveEffector {
public:
    RelativeMoveEffector(const TimeWindow& window, const Lumo::Ref<modifiers::BaseModifier>& modifier, float fromX,
                         float fromY, float toX, float toY)
        : MoveEffector(window, fromX, fromY, toX, toY, modifier) {}
    Lumo::Ref<Effector> Clone() const override { return new RelativeMoveEffector(*this); }

    void SetTarget(Graphic* node) override {
        MoveEffector::SetTarget(node);
        if (node) start = last = node->center;
    }

protected:
    void Apply() override {
        start = AddPoints(start, SubtractPoints(target->center, last));
        const FloatPoint place = AddPoints(start, GetCurrentPoint());
        target->SetCenter(place.x, place.y);
        last = target->center;
    }

private:
    FloatPoint start;
    FloatPoint last;  // where this one has left the node
};

}
