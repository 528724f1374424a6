#pragma once
#include <vector>

#include "game/graphic/characters/Character.h"
#include "game/graphic/characters/ComplexAnimatedGroup.h"

// A character who moves while speaking: animations replace the still picture once the character has walked on.
class AnimatedCharacter : public Character {
public:
    AnimatedCharacter(const std::string& descriptionPath, float scale);

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    void SetTalkTime(float seconds) override {
        talkTime = seconds;
        OnTransition(false);  // a character who is already speaking starts again
    }

protected:
    void OnTransition(bool started) override;

private:
    bool IsTalking() const { return !IsAppearing() && active && IsIdle() && still->color.alpha > 0; }

    std::vector<ComplexAnimatedGroup> groups;
    float talkTime = 0;
};
