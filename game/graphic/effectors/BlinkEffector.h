#pragma once
#include "game/graphic/effectors/AlphaEffector.h"

namespace graphic {

// Fades its node there and back for ever.
class BlinkEffector : public AlphaEffector {
public:
    BlinkEffector(float seconds, float from, float to) : AlphaEffector({0, seconds, true}, from, to) {}
    Lumo::Ref<Effector> Clone() const override { return new BlinkEffector(*this); }

protected:
    void Apply() override {
        if (time >= window.end) {
            time -= window.end;
            std::swap(from, to);
        }
        AlphaEffector::Apply();
    }
};

}
