#pragma once
#include <memory>

#include "game/graphic/effectors/MoveEffector.h"
#include "game/graphic/effectors/MovePath.h"

namespace graphic {

// Moves its node along a line that starts from wherever the node stands. It can be one step of a longer path.
class RelativeMoveEffector : public MoveEffector {
public:
    RelativeMoveEffector(const TimeWindow& window, const Lumo::Ref<modifiers::BaseModifier>& modifier, float fromX,
                         float fromY, float toX, float toY)
        : MoveEffector(window, fromX, fromY, toX, toY, modifier) {}
    Lumo::Ref<Effector> Clone() const override { return new RelativeMoveEffector(*this); }

    void FollowPath(const std::shared_ptr<MovePath>& newPath, int number) {
        path = newPath;
        step = number;
        path->BeginStep(step, window);
    }
    void SetTarget(Graphic* node) override {
        MoveEffector::SetTarget(node);
        if (node && !path) FollowPath(std::make_shared<MovePath>(), 0);
    }
    void ReplaceTarget(Graphic* old, Graphic* now) override {
        MoveEffector::ReplaceTarget(old, now);
        if (!target) path = nullptr;
    }

protected:
    void Apply() override { path->Lead(*target, step, GetWay()); }
    void OnFinish() override { path = nullptr; }
    virtual FloatPoint GetWay() const { return GetCurrentPoint(); }

    std::shared_ptr<MovePath> path;  // lasts while one of its steps is under way
    int step = 0;
};

}
