#pragma once
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"

// A copy of a particle effect that begins after a delay. Its own clones begin at once.
class ParticlesDelayWrapper : public ParticlesAutoStopWrapper {
public:
    ParticlesDelayWrapper(const ParticlesWrapper& other, float stopTime, float delay)
        : ParticlesAutoStopWrapper(other, stopTime), delay(delay + 0.2f) {
        Stop();
    }

    void Update(float seconds) override {
        if (delay < 0) return ParticlesAutoStopWrapper::Update(seconds);
        delay -= seconds;
        if (delay <= 0) Reset();
    }
    bool IsFinished() const override { return delay < 0 && ParticlesAutoStopWrapper::IsFinished(); }

private:
    float delay;  // below 0: it has begun
};
