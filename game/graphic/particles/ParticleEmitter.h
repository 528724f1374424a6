#pragma once
#include <memory>
#include <string>
#include <vector>

#include "framework/display/geometry/Point.h"
#include "game/graphic/particles/Particle.h"
#include "game/graphic/particles/ParticleSettings.h"

// Gives birth to particles in batches, as its settings say, and keeps them while they live.
class ParticleEmitter {
public:
    ParticleEmitter(const ParticleSettings& settings, ParticleSystemAPI& api);

    void Update(float seconds);
    void Draw(ParticleSystemAPI& api) const;
    void KillParticles() { particles.clear(); }

    // Place: that of the system, and the emitter's own one within it.
    void SetPosition(float x, float y);
    void MoveWithParticles(float x, float y);
    FloatPoint GetOrigin() const { return {systemPlace.x + settings.posX, systemPlace.y + settings.posY}; }

    // Their picture; without one they are squares.
    void SetSprite(const std::string& path, ParticleSystemAPI& api);

    // Where particles are born when the settings ask for a list of points.
    void AddSpawnPoint(int x, int y) { spawnPoints.push_back({x, y}); }
    void ClearSpawnPoints() { spawnPoints.clear(); }
    // A picture's pixels, except for opaque black ones, relative to its middle.
    void SetRespMask(const std::string& path, ParticleSystemAPI& api);
    // The same for every byte above the threshold. The next column is `step` bytes further.
    void SetSpawnMask(int rows, const uint8_t* data, int step, int columns, int threshold);

    ParticleSettings settings;
    std::vector<Particle> particles;  // the oldest first
    std::vector<Point> spawnPoints;
    std::shared_ptr<const ParticleSystemAPI::Image> sprite;
    FloatPoint wallShift;  // walls stay where they were drawn until the system is placed

private:
    bool HasRoomForBatch() const;
    FloatPoint GetParticleOrigin() const;  // the places of its particles are relative to this

    FloatPoint systemPlace;
    float generationTimer = 0;
};
