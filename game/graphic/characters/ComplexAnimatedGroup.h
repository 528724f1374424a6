#pragma once
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/effectors/CompositeEffector.h"
#include "game/graphic/nodes/AnimatedImageGraphic.h"

// A frame animation of a talking character, with the effects that may run on it.
struct ComplexEffectAnimation {
    explicit ComplexEffectAnimation(const XmlNode& element);

    Lumo::Ref<graphic::AnimatedImageGraphic> node;
    std::vector<Lumo::Ref<graphic::CompositeEffector>> effects;  // prototypes
    FloatPoint offset;                                           // from the character's top left corner
    std::string context;                                         // "talk", or empty for an animation that ends a talk
};

// One moving part of a talking character: it plays one animation after another, chosen by their contexts.
class ComplexAnimatedGroup {
public:
    explicit ComplexAnimatedGroup(const XmlNode& element);
    ComplexAnimatedGroup(ComplexAnimatedGroup&&) = default;  // `current` points into the list, which moves as a whole

    void SetPosition(float x, float y);
    void StartTalk(float seconds);
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    const ComplexEffectAnimation* GetCurrent() const { return current; }

private:
    const ComplexEffectAnimation* PickAnimation(const std::string& context) const;
    const ComplexEffectAnimation* PickAnyAnimation() const;
    void PlayRandomEffect();
    void NextAnimation();

    std::vector<ComplexEffectAnimation> animations;
    const ComplexEffectAnimation* current = nullptr;
    float talkElapsed = 0;
    float talkDuration = 0;
};
