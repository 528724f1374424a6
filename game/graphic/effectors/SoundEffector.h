#pragma once
#include "game/graphic/GameServices.h"
#include "game/graphic/effectors/Effector.h"

namespace graphic {

// Plays an effect sound when its window begins.
class SoundEffector : public Effector {
public:
    SoundEffector(const TimeWindow& window, const std::string& sound) : Effector(window), sound(sound) {}
    Lumo::Ref<Effector> Clone() const override { return new SoundEffector(*this); }

    std::string sound;

protected:
    void OnStart() override {
        if (auto* services = GameServices::Current()) services->PlayEffectSound(sound);
    }
};

}
