#pragma once
#include <string>
#include <vector>

#include "game/graphic/particles/ParticleEmitter.h"

// One particle file: its emitters, and their common place.
class ParticleSystem {
public:
    // Pictures come through `api`. A file that cannot be read gives a system without emitters.
    static ParticleSystem LoadFromFile(const std::string& path, ParticleSystemAPI& api);

    void Update(float seconds);
    void Draw(ParticleSystemAPI& api, bool force) const;  // unless forced, only what a scene cannot do without
    void SetPosition(float x, float y);
    void KillParticles();
    bool HasParticles() const;

    float x = 0;
    float y = 0;
    std::vector<ParticleEmitter> emitters;  // the first one is drawn on top
    bool mandatory = false;
};
