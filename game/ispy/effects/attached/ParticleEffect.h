#pragma once
#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/ispy/effects/Effect.h"

namespace ispy {

// Plays a particle file at a layer, or at a place on the screen.
class ParticleEffect : public Effect {
public:
    void SetOffset(FloatPoint offset) override { levelOffset = offset; }

    void Start() override;  // does nothing while its particles fly
    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    void Stop() override;
    void Finish() override;  // lets the living particles die out
    bool IsFinished() const override { return !particles || (startDelay < elapsed && particles->IsFinished()); }

private:
    void Read(const XmlNode& node) override;

    std::unique_ptr<ParticlesWrapper> prototype;  // so that no file is read during play
    std::unique_ptr<ParticlesWrapper> particles;
    FloatPoint levelOffset, shift;
    bool onScreen = false;  // the shift counts from the screen's middle, not the layer's
    float startDelay = 0, elapsed = 0;
};

}
