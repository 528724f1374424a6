#pragma once
#include <algorithm>

#include "game/graphic/animation/NaturalCubicSpline.h"
#include "game/graphic/effectors/EffectorWithTimeModifier.h"

namespace graphic {

// Flies its node along a curve, from one distance on it to another (below 0: the curve's end).
class MoveAlongSplineEffector : public EffectorWithTimeModifier {
public:
    // Within a window of time.
    MoveAlongSplineEffector(const TimeWindow& window, const im::NaturalCubicSpline& spline, float fromDistance,
                            float toDistance, const Lumo::Ref<modifiers::BaseModifier>& modifier = nullptr);
    // At a speed in pixels per second, from the first step on.
    MoveAlongSplineEffector(float speed, const im::NaturalCubicSpline& spline, float fromDistance, float toDistance,
                            const Lumo::Ref<modifiers::BaseModifier>& modifier = nullptr);
    Lumo::Ref<Effector> Clone() const override { return new MoveAlongSplineEffector(*this); }

    void Update(float seconds) override;
    void Process() override;
    void LimitWayAhead(float pixels) { toDistance = std::min(toDistance, distance + pixels); }

protected:
    void Apply() override;

private:
    void Advance(float seconds);

    im::NaturalCubicSpline spline;
    float fromDistance;
    float toDistance;
    float distance;
    float speed = 0;
};

}
