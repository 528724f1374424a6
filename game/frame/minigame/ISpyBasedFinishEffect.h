#pragma once
#include "game/frame/minigame/FinishEffect.h"
#include "game/ispy/effects/Effect.h"

namespace ispy {
class Level;
}

// A finish made of a scene's effects, which the scene's layers play. It must be destroyed before that scene.
// No board of this game uses it.
class ISpyBasedFinishEffect : public FinishEffect {
public:
    virtual void Load(ispy::Level& scene, const XmlNode& element);
    void Start() override;

protected:
    void Advance(float seconds) override;

    ispy::Effects effects;
};
