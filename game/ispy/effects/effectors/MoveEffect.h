#pragma once
#include "game/graphic/effectors/RelativeMoveEffector.h"
#include "game/ispy/effects/effectors/PairEffect.h"

namespace ispy {

// Moves a layer, relative to where it is at each start.
class MoveEffect : public PairEffect {
    Lumo::Ref<graphic::Effector> PrepareStart(const graphic::Graphic&) override {
        return new graphic::RelativeMoveEffector(window, curve, source.x, source.y, destination.x, destination.y);
    }
};

}
