#pragma once
#include <memory>

#include "game/graphic/particles/ParticlesWrapper.h"

// Particles that stay at a point or circle it, and are removed when they have run out.
class OrbitParticles {
public:
    void Start(std::unique_ptr<ParticlesWrapper> effect, bool circles, FloatPoint at);
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    std::unique_ptr<ParticlesWrapper> particles;
    FloatPoint center;

private:
    float time = 0;
    bool orbit = false;
};
