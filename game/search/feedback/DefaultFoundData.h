#pragma once
#include "game/graphic/particles/OrbitParticles.h"
#include "game/search/feedback/FoundData.h"

namespace ispy {

// A found object sparkles, pulses and flies away in a straight line.
class DefaultFoundData : public FoundData {
public:
    DefaultFoundData(Object& object, std::unique_ptr<ParticlesWrapper> particles, bool orbit, FloatPoint target);

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    bool IsDone() const override { return HasLanded(); }

private:
    Layer& layer;
    OrbitParticles sparkle;
};

}
