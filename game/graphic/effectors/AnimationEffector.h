#pragma once
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Plays its node's frames during the window.
class AnimationEffector : public Effector {
public:
    AnimationEffector(const TimeWindow& window, float fps) : Effector(window), fps(fps) {}
    Lumo::Ref<Effector> Clone() const override { return new AnimationEffector(*this); }

    float fps;

protected:
    void OnStart() override {
        target->SetFps(fps);
        target->Play();
    }
    void OnFinish() override { target->Stop(); }
};

}
