#include "game/graphic/particles/Particle.h"

#include <algorithm>
#include <cmath>

#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/particles/ParticleEmitter.h"

namespace {

constexpr float MostRandom = 32767;

float Chance() {  // 0 to 1
    return float(CRand()) / MostRandom;
}

// A random value from `least` to `least + spread`.
float Spread(float least, float spread) { return Chance() * spread + least; }

// A change of `value` that ends at `goal`.
void Approach(float& value, float change, float goal) {
    value += change;
    if (change < 0) value = std::max(value, goal);
    else if (change > 0) value = std::min(value, goal);
}

FloatPoint Scaled(const FloatPoint& vector, float factor) { return {vector.x * factor, vector.y * factor}; }

FloatPoint Turned(const FloatPoint& vector, float angle) {
    float cosine = std::cos(angle), sine = std::sin(angle);
    return {vector.x * cosine - vector.y * sine, vector.x * sine + vector.y * cosine};
}

FloatPoint Birthplace(const ParticleEmitter& emitter) {
    const ParticleSettings& settings = emitter.settings;
    if (settings.typeResp == ParticleSettings::PointList) {
        int last = int(emitter.spawnPoints.size()) - 1;
        const Point& point = emitter.spawnPoints[std::min(int(Chance() * float(last + 1)), last)];
        return {float(point.x), float(point.y)};
    }
    if (settings.typeResp == ParticleSettings::Disc) {
        float angle = Chance() * 3.14f * 2;
        float distance = Chance() * settings.sphereRespRad;  // so they crowd in the middle
        return {std::cos(angle) * distance, std::sin(angle) * distance};
    }
    auto along = [](float length) { return float(CRand() - 16383) / MostRandom * length; };
    float x = along(settings.quadRespSizeX);
    return {x, along(settings.quadRespSizeY)};
}

}

bool SegmentsCross(const FloatPoint& from, const FloatPoint& to, const FloatPoint& a, const FloatPoint& b) {
    FloatPoint way = SubtractPoints(to, from), wall = SubtractPoints(b, a), between = SubtractPoints(a, from);
    float product = way.x * wall.y - way.y * wall.x;
    if (product == 0) return false;
    float alongWall = (between.x * way.y - between.y * way.x) / product;
    float alongWay = (between.x * wall.y - between.y * wall.x) / product;
    return alongWall >= 0 && alongWall <= 1 && alongWay >= 0 && alongWay <= 1;
}

// The order of these lines is the order in which random numbers are drawn.
Particle::Particle(const ParticleEmitter& emitter) {
    const ParticleSettings& s = emitter.settings;
    life = Spread(s.minLifeTime, s.maxLifeTime - s.minLifeTime);
    place = Birthplace(emitter);
    if (s.posType == ParticleSettings::OnScreen) place = AddPoints(place, emitter.GetOrigin());
    size = Spread(s.startSize0, s.startSize1 - s.startSize0);
    sizeRate = (s.endSize - size) / life;
    if (s.bRndStartFrame) frame = Chance() * float(s.numAnimFrame);

    color = {s.color1R, s.color1G, s.color1B, s.color1A};
    float toSecond = life * s.dtColor, toThird = life * (1 - s.dtColor);
    firstRate = {(s.color2R - s.color1R) / toSecond, (s.color2G - s.color1G) / toSecond,
                 (s.color2B - s.color1B) / toSecond, (s.color2A - s.color1A) / (life * s.dtAlpha)};
    secondRate = {(s.color3R - s.color2R) / toThird, (s.color3G - s.color2G) / toThird,
                  (s.color3B - s.color2B) / toThird, (s.color3A - s.color2A) / (life * (1 - s.dtAlpha))};

    float heading = Spread(s.startAngleMove0, s.startAngleMove1);
    direction = {std::cos(heading), -std::sin(heading)};
    speed = Spread(s.startSpeed0, s.startSpeed1);
    acceleration = Spread(s.acceleration0, s.acceleration1);
}

void Particle::Update(const ParticleEmitter& emitter, float seconds, const FloatPoint& origin) {
    const ParticleSettings& s = emitter.settings;
    age += seconds;
    alive = age < life;
    if (!alive) return;

    FloatPoint before = AddPoints(place, origin);
    ChangeColor(emitter, seconds);
    frame += s.animSpeed * seconds;
    if (!(frame >= 0 && frame < float(s.numAnimFrame))) frame = 0;
    Approach(size, sizeRate * seconds, s.endSize);
    Move(emitter, seconds);
    if (!s.collisionLines.empty()) HitWalls(emitter, seconds, origin, before);
}

void Particle::ChangeColor(const ParticleEmitter& emitter, float seconds) {
    const ParticleSettings& s = emitter.settings;
    if (age < s.dtColor * life) {
        Approach(color.red, firstRate.red * seconds, s.color2R);
        Approach(color.green, firstRate.green * seconds, s.color2G);
        Approach(color.blue, firstRate.blue * seconds, s.color2B);
    } else {
        Approach(color.red, secondRate.red * seconds, s.color3R);
        Approach(color.green, secondRate.green * seconds, s.color3G);
        Approach(color.blue, secondRate.blue * seconds, s.color3B);
    }
    if (age < s.dtAlpha * life) Approach(color.alpha, firstRate.alpha * seconds, s.color2A);
    else Approach(color.alpha, secondRate.alpha * seconds, s.color3A);
}

void Particle::Move(const ParticleEmitter& emitter, float seconds) {
    const ParticleSettings& s = emitter.settings;
    place.x += (direction.x * speed + s.windDirX * s.windForce) * seconds;
    place.y += (direction.y * speed + s.windDirY * s.windForce + gravityVelocity) * seconds;
    gravityVelocity += s.gravityForce * 10 * seconds;
    speed += acceleration * 100 * seconds;
    angle -= s.speedRotation * seconds;
    if (s.bRotateMoveVector) direction = NormalizeVector(Turned(direction, s.speedRotation * seconds));
    if (s.bDestroyForCollision) return;
    place = AddPoints(place, Scaled(bounceVelocity, seconds));
    bounceVelocity = Scaled(bounceVelocity, 0.95f);
}

void Particle::HitWalls(const ParticleEmitter& emitter, float seconds, const FloatPoint& origin,
                        const FloatPoint& before) {
    FloatPoint after = AddPoints(place, origin);
    FloatPoint way = SubtractPoints(after, before);
    for (const ParticleSettings::Wall& wall : emitter.settings.collisionLines) {
        for (size_t i = 1; i < wall.size(); ++i) {
            FloatPoint a = AddPoints(wall[i - 1], emitter.wallShift), b = AddPoints(wall[i], emitter.wallShift);
            if (!SegmentsCross(before, after, a, b)) continue;
            place = SubtractPoints(before, origin);
            if (emitter.settings.bDestroyForCollision) alive = false;
            FloatPoint along = NormalizeVector(SubtractPoints(a, b)), heading = NormalizeVector(way);
            float part = 2 * (heading.x * along.x + heading.y * along.y);
            FloatPoint mirrored = NormalizeVector(SubtractPoints(Scaled(along, part), heading));
            bounceVelocity = Scaled(mirrored, 0.75f * std::hypot(way.x, way.y) / seconds);
            gravityVelocity = speed = 0;
        }
    }
}

void Particle::Draw(const ParticleEmitter& emitter, const FloatPoint& origin, ParticleSystemAPI& api) const {
    const ParticleSettings& s = emitter.settings;
    int x = RoundToInt(place.x + origin.x), y = RoundToInt(place.y + origin.y);
    int edge = RoundToInt(size);
    Rect square(x - edge / 2, y - edge / 2, edge, edge);
    api.SetColor(color.red, color.green, color.blue, color.alpha);
    if (s.partType == ParticleSettings::Square || !emitter.sprite)
        return api.FillRect(square.x, square.y, square.width, square.height);

    int height = emitter.sprite->GetHeight();
    Rect source(s.partType == ParticleSettings::Strip ? height * int(frame) : 0, 0, height, height);
    if (angle == 0) api.DrawImageRect(emitter.sprite.get(), square, source);
    else api.DrawImageRotatedPart(emitter.sprite.get(), x, y, angle, size / float(height), source);
}
