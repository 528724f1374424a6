#pragma once
#include "game/graphic/effectors/ScaleEffector.h"

namespace graphic {

// Lets its node pulse for ever between two scales, one way in each period.
class MegaScaleEffector : public ScaleEffector {
public:
    MegaScaleEffector(float from, float to, float period) : ScaleEffector({0, period, true}, from, to) {}
    Lumo::Ref<Effector> Clone() const override { return new MegaScaleEffector(*this); }

    void Update(float seconds) override {
        time += forward ? seconds : -seconds;
        if (forward && time > window.end) {
            time = window.end - (time - window.end);
            forward = false;
        } else if (!forward && time < 0) {
            time = -time;
            forward = true;
        }
        Process();
    }

private:
    bool forward = true;
};

}
