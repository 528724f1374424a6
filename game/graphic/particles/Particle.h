#pragma once
#include "framework/display/geometry/FloatPoint.h"
#include "game/graphic/particles/ParticleSystemAPI.h"

class ParticleEmitter;

// Whether the way from one point to another meets the wall between a and b. A way parallel to the wall never does.
bool SegmentsCross(const FloatPoint& from, const FloatPoint& to, const FloatPoint& a, const FloatPoint& b);

// One spark, drop or flake. Its emitter's settings rule its life; its place is relative to `origin`.
class Particle {
public:
    explicit Particle(const ParticleEmitter& emitter);

    void Update(const ParticleEmitter& emitter, float seconds, const FloatPoint& origin);
    void Draw(const ParticleEmitter& emitter, const FloatPoint& origin, ParticleSystemAPI& api) const;
    bool IsAlive() const { return alive; }

    FloatPoint place;

private:
    struct Tint {
        float red, green, blue, alpha;
    };

    void ChangeColor(const ParticleEmitter& emitter, float seconds);
    void Move(const ParticleEmitter& emitter, float seconds);
    void HitWalls(const ParticleEmitter& emitter, float seconds, const FloatPoint& origin, const FloatPoint& before);

    bool alive = true;
    float life;  // in seconds; `age` is how much of it has passed
    float age = 0;
    float size;
    float sizeRate;  // all rates are per second
    float frame = 0;
    Tint color;
    Tint firstRate, secondRate;  // towards the second and the third colour
    FloatPoint direction;        // of length 1
    float speed;
    float acceleration;
    float angle = 0;
    float gravityVelocity = 0;
    FloatPoint bounceVelocity;  // left over from the last wall
};
