#pragma once
#include "framework/display/geometry/FloatPoint.h"
#include "framework/display/geometry/Rect.h"
#include "game/graphic/effectors/Effector.h"

namespace graphic {

// Lets its node drift at a constant speed from one random offset to the next.
class FloatEffector : public Effector {
public:
    FloatEffector(const TimeWindow& window, const Rect& offsets, float pixelsPerSecond)
        : Effector(window), offsets(offsets), speed(pixelsPerSecond) {}
    Lumo::Ref<Effector> Clone() const override { return new FloatEffector(*this); }

    void Update(float seconds) override;

protected:
    void Apply() override;

private:
    float LegDuration() const;

    Rect offsets;
    float speed;
    FloatPoint previous;
    FloatPoint next;
    float legTime = 0;
};

}
