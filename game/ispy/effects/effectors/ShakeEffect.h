#pragma once
#include "game/ispy/effects/effectors/EffectorEffect.h"
#include "game/ispy/effects/effectors/ShakeEffector.h"

namespace ispy {

// Lets a layer wobble. Each run takes up the swing where the last one left it.
class ShakeEffect : public EffectorEffect {
public:
    void Start() override {
        const bool restarts = restart && shake->HasLimit();
        if (restarts) Stop();
        EffectorEffect::Start();
        if (restarts) shake->SkipIntoRamp();
    }

    void Finish() override {
        if (shake->HasLimit()) EffectorEffect::Finish();
    }

private:
    void Read(const XmlNode& node) override {
        shake = new ShakeEffector(node);
        restart = node.GetBool("restart");
    }

    Lumo::Ref<graphic::Effector> PrepareStart(const graphic::Graphic&) override {
        shake->time = 0;
        shake->active = true;
        return shake;
    }

    Lumo::Ref<ShakeEffector> shake;
    bool restart = false;
};

}
