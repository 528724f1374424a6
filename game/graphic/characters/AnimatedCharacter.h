#pragma once
#include <vector>

#include "game/graphic/characters/Character.h"
#include "game/graphic/characters/ComplexAnimatedGroup.h"

// A character who moves while speaking: animations take the place of the still picture once it stands there.
class AnimatedCharacter : public Character {
public:
    AnimatedCharacter(const std::string& descriptionPath, float scale);

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    void SetTalkTime(float seconds) override {
        talkTime = seconds;
        OnTransition(false);  // whoever speaks already begins anew
    }

protected:
    void OnTransition(bool started) override;

private:
    bool IsTalking() const { return !IsAppearing() && active && IsIdle() && still->color.alpha > 0; }

    std::vector<ComplexAnimatedGroup> groups;
    float talkTime = 0;
};
