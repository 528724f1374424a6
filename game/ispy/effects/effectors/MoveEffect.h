#pragma once
#include "game/graphic/effectors/MoveEffector.h"
#include "game/ispy/effects/effectors/PairEffect.h"

namespace ispy {

// Moves a layer, relative to where it is at each start.
class MoveEffect : public PairEffect {
    Lumo::Ref<graphic::Effector> PrepareStart(const graphic::Graphic& picture) override {
        const FloatPoint from = AddPoints(picture.GetPosition(), source),
                         to = AddPoints(picture.GetPosition(), destination);
        return new graphic::MoveEffector(window, from.x, from.y, to.x, to.y, curve);
    }
};

}
