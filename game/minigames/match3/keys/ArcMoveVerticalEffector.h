#pragma once
#include <numbers>

#include "game/graphic/effectors/MoveEffector.h"

namespace graphic {

// Moves its node's centre steadily up or down, while it swings out sideways to `turnX` and in again.
class ArcMoveVerticalEffector : public MoveEffector {
public:
    ArcMoveVerticalEffector(const TimeWindow& window, FloatPoint start, FloatPoint end, float turnX,
                            const Lumo::Ref<modifiers::BaseModifier>& modifier)
        : MoveEffector(window, start.x, start.y, end.x, end.y, modifier), turnX(turnX) {}
    Lumo::Ref<Effector> Clone() const override { return new ArcMoveVerticalEffector(*this); }

    float turnX;

protected:
    void Apply() override {
        constexpr float pi = std::numbers::pi_v<float>;
        const float progress = GetProgress();
        const float x = progress < 0.5f ? Lerp(from.x, turnX, CosInterpolate(2 * progress, pi / 2, pi))
                                        : Lerp(turnX, to.x, CosInterpolate(2 * progress - 1, 0, pi / 2));
        target->SetCenter(x, GetCurrentPoint().y);
    }
};

}
