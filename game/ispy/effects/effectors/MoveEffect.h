#pragma once
#include "game/graphic/effectors/RelativeMoveEffector.h"
#include "game/ispy/effects/MovePaths.h"
#include "game/ispy/effects/effectors/PairEffect.h"

namespace ispy {

// Moves a layer, relative to where it is when the first movement of its list begins.
class MoveEffect : public PairEffect {
    void SetPaths(const std::shared_ptr<MovePaths>& list) override {
        paths = list;
        step = paths->AddStep();
    }

    Lumo::Ref<graphic::Effector> PrepareStart(const graphic::Graphic& picture) override {
        const Lumo::Ref<graphic::RelativeMoveEffector> move =
            new graphic::RelativeMoveEffector(window, curve, source.x, source.y, destination.x, destination.y);
        move->FollowPath(paths->GetFor(picture), step);
        return move;
    }

    std::shared_ptr<MovePaths> paths;
    int step = 0;
};

}
