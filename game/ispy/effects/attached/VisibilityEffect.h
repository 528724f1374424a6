#pragma once
#include "game/ispy/effects/Effect.h"
#include "game/ispy/layers/Layer.h"

namespace ispy {

// Shows or hides a layer at once, some time after its start.
class VisibilityEffect : public Effect {
public:
    void Start() override {
        Effect::Start();
        elapsed = 0;
        SitOn(GetTargetLayer());
    }

    void Update(float seconds) override {
        if (elapsed > delay) return;
        elapsed += seconds;
        if (Layer* layer = IsFinished() ? GetTargetLayer() : nullptr) layer->visible = visible;
    }

    void Stop() override { elapsed = 0; }
    bool IsFinished() const override { return delay <= elapsed; }

private:
    void Read(const XmlNode& node) override {
        visible = node.GetBool("visible");
        delay = node.GetFloat("time");
    }

    bool visible = false;
    float delay = 0, elapsed = 0;
};

}
