#pragma once
#include <optional>

#include "game/graphic/nodes/AnimatedImageGraphic.h"
#include "game/ispy/effects/Effect.h"
#include "game/ispy/layers/Layer.h"

namespace ispy {

// Runs a layer's animation from one time to another.
class AnimateEffect : public Effect {
public:
    void Start() override {
        Effect::Start();
        elapsed = 0;
        graphic::AnimatedImageGraphic* animation = GetAnimation();
        if (!animation) return;
        if (animation->once) animation->SetFrame(0);
        SitOn(GetTargetLayer());
    }

    void Update(float seconds) override {
        const float before = elapsed;
        elapsed += seconds;
        const auto passes = [&](float moment) { return before <= moment && moment < elapsed; };
        if (!passes(start) && !(end && passes(*end))) return;
        if (graphic::AnimatedImageGraphic* animation = GetAnimation()) animation->stopped = !passes(start);
    }

    void Stop() override { elapsed = 0; }
    bool IsFinished() const override { return !end || *end < elapsed; }

private:
    void Read(const XmlNode& node) override {
        start = node.GetFloat("start");
        if (node.HasAttribute("end")) end = node.GetFloat("end");
    }

    graphic::AnimatedImageGraphic* GetAnimation() const {
        const Layer* layer = GetTargetLayer();
        return layer ? layer->GetAnimation() : nullptr;
    }

    float start = 0, elapsed = 0;
    std::optional<float> end;
};

}
