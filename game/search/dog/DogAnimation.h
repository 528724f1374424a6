#pragma once
#include "framework/app/xml/XmlNode.h"
#include "game/graphic/nodes/AnimatedImageGraphic.h"

// The dog that keeps the player waiting, fades in, and then plays its frames over and over.
class DogAnimation {
public:
    enum class State { Hidden, Appearing, Idle };
    explicit DogAnimation(const XmlNode& element);

    void Step(float seconds);
    void Draw(Lumo::Graphics& graphics) const;
    void ShowFound();
    State GetState() const { return state; }

private:
    Lumo::Ref<graphic::AnimatedImageGraphic> picture;
    Color foundColor;
    float appearAfter, appearTime;
    float waited = 0;
    State state = State::Hidden;
};
