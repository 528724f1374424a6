#pragma once
#include "game/minigames/cards/engine/Group.h"

namespace cards {

// A pile that follows a moving picture until the picture comes to rest.
class FlyingGroup : public Group {
public:
    void SetLeader(graphic::Graphic& node) {
        leader = &node;
        leaderPos = node.GetPosition();
    }
    bool IsLeaderIdle() const { return !leader; }  // and the pile has caught up with it

    void Update(float seconds) override {
        if (leader) FollowLeader();
        Group::Update(seconds);
    }

private:
    void FollowLeader() {
        const FloatPoint step = SubtractPoints(leader->GetPosition(), leaderPos);
        for (Card* card : cards) card->SetCenter(card->center.x + step.x, card->center.y + step.y);
        position = AddPoints(position, step);
        leaderPos = leader->GetPosition();
        if (leader->EffectorsFinished()) leader = nullptr;
    }

    Lumo::Ref<graphic::Graphic> leader;
    FloatPoint leaderPos;
};

}
