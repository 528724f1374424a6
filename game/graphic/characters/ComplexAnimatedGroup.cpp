#include "game/graphic/characters/ComplexAnimatedGroup.h"

#include "framework/app/basics/TextUtils.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/pictures/AppImage.h"

ComplexEffectAnimation::ComplexEffectAnimation(const XmlNode& element)
    : node(new graphic::AnimatedImageGraphic),
      offset(ParseFloatPair(element.GetString("offset"))),
      context(element.GetString("context")) {
    for (XmlNode frame = element.GetChild("frame"); frame.IsValid(); frame.Next())
        node->AddFrame(LoadAppImageDefault(frame.GetString("path")));
    node->Stop();
    for (XmlNode effect = element.GetChild("ComplexEffect"); effect.IsValid(); effect.Next())
        effects.emplace_back(new graphic::CompositeEffector)->LoadEffect(effect);
}

ComplexAnimatedGroup::ComplexAnimatedGroup(const XmlNode& element) {
    for (XmlNode animation = element.GetChild("Anim"); animation.IsValid(); animation.Next())
        animations.emplace_back(animation);
}

void ComplexAnimatedGroup::SetPosition(float x, float y) {
    for (const auto& animation : animations) animation.node->SetTopLeft(x + animation.offset.x, y + animation.offset.y);
}

const ComplexEffectAnimation* ComplexAnimatedGroup::PickAnimation(const std::string& context) const {
    std::vector<const ComplexEffectAnimation*> fitting;
    for (const auto& animation : animations)
        if (animation.context == context) fitting.push_back(&animation);
    return fitting.empty() ? nullptr : fitting[RandomBelow(int(fitting.size()))];
}

const ComplexEffectAnimation* ComplexAnimatedGroup::PickAnyAnimation() const {
    return animations.empty() ? nullptr : &animations[RandomBelow(int(animations.size()))];
}

void ComplexAnimatedGroup::PlayRandomEffect() {
    if (!current || current->effects.empty()) return;
    current->node->SetEffector(current->effects[RandomBelow(int(current->effects.size()))]->Clone());
}

void ComplexAnimatedGroup::StartTalk(float seconds) {
    talkDuration = seconds;
    talkElapsed = 0;
    current = PickAnimation("talk");
    if (!current) current = PickAnyAnimation();
    PlayRandomEffect();
}

void ComplexAnimatedGroup::NextAnimation() {
    bool closed = current->context.empty();
    current = nullptr;
    if (talkDuration <= talkElapsed) current = PickAnimation("");
    else if (closed) current = PickAnimation("talk");
    if (!current) current = PickAnyAnimation();
    PlayRandomEffect();
}

void ComplexAnimatedGroup::Update(float seconds) {
    if (!current) return;
    talkElapsed += seconds;
    current->node->Update(seconds);
    if (!current->effects.empty() && current->node->EffectorsFinished()) NextAnimation();
}

void ComplexAnimatedGroup::Draw(Lumo::Graphics& graphics) const {
    if (current) current->node->Draw(graphics);
}
