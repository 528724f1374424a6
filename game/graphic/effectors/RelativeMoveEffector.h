#pragma once
#include <optional>
#include <utility>

#include "game/graphic/effectors/MoveEffector.h"

namespace graphic {

// Moves its node along a line that starts from wherever the node stands when it takes the effector. Movements that run
// at the same time add up; one that has ended gives way to the next, so steps can lead there and back.
class RelativeMoveEffector : public MoveEffector {
public:
    RelativeMoveEffector(const TimeWindow& window, const Lumo::Ref<modifiers::BaseModifier>& modifier, float fromX,
                         float fromY, float toX, float toY)
        : MoveEffector(window, fromX, fromY, toX, toY, modifier) {}
    Lumo::Ref<Effector> Clone() const override { return new RelativeMoveEffector(*this); }

    void SetTarget(Graphic* node) override {
        MoveEffector::SetTarget(node);
        last.reset();
        if (!node) return;
        // Of several steps that are given one by one, the first may have moved the node already.
        carriedBefore = node->carried;
        for (const auto& other : node->effectors)
            if (const auto* move = dynamic_cast<const RelativeMoveEffector*>(other.Get());
                move && move->EndsBefore(*this))
                carriedBefore = AddPoints(carriedBefore, move->GetCurrentPoint());
    }
    // The step before the newer one may be updated after it. It ends first all the same.
    void GiveWayTo(const Effector& newer) override {
        constexpr float longestUpdate = 0.2f;
        const float behind = newer.time - time;
        if (last && window.end <= newer.window.start && behind > 0 && behind < longestUpdate) Update(behind);
    }

protected:
    void Apply() override {
        if (last) start = AddPoints(start, SubtractPoints(target->center, *last));
        else start = SubtractPoints(target->center, TakeBackEnded());
        const FloatPoint place = AddPoints(start, GetCurrentPoint());
        target->SetCenter(place.x, place.y);
        last = target->center;
    }
    void OnFinish() override { target->carried = AddPoints(target->carried, GetCurrentPoint()); }

private:
    bool EndsBefore(const Effector& next) const { return active && last && window.end - time <= next.window.start; }
    FloatPoint TakeBackEnded() { return SubtractPoints(std::exchange(target->carried, carriedBefore), carriedBefore); }

    FloatPoint start, carriedBefore;
    std::optional<FloatPoint> last;  // where this one has left the node
};

}
