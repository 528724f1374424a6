#pragma once
#include "game/graphic/effectors/ScaleAdvEffector.h"
#include "game/ispy/effects/effectors/PairEffect.h"

namespace ispy {

// Scales a layer; 1 is its natural size.
class ScaleEffect : public PairEffect {
    Lumo::Ref<graphic::Effector> PrepareStart(const graphic::Graphic&) override {
        return new graphic::ScaleAdvEffector(window, source.x, destination.x, source.y, destination.y, curve);
    }
};

}
