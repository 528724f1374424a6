#pragma once
#include <memory>

#include "game/graphic/animation/NaturalCubicSpline.h"
#include "game/graphic/particles/TParticlesWrapperVector.h"
#include "game/search/feedback/FoundData.h"

// A found object pulses, then flies along a curve with a trail of sparks.
class K7FoundEffect : public ispy::FoundData {
public:
    struct Look {
        std::unique_ptr<ParticlesWrapper> trail;  // may be null
        float trailDelay = 0;
        float flySize = 0;  // larger pictures shrink to this
    };
    struct Flight {
        im::NaturalCubicSpline path;
        float length;  // the path goes on beyond the target, to shape the arrival
        float seconds;
    };

    K7FoundEffect(ispy::Object& object, const Look& look, const Flight& flight, ParticlesWrapperVector& leftovers);

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    bool IsDone() const override { return HasLanded(); }

private:
    ispy::Layer& layer;
    std::unique_ptr<ParticlesWrapper> trail;
    float trailDelay;
    ParticlesWrapperVector& leftovers;  // keeps the trail until it has burnt out
};
