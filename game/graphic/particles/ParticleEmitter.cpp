#include "game/graphic/particles/ParticleEmitter.h"

#include <algorithm>

#include "game/graphic/Numbers.h"

namespace {

constexpr FloatPoint ScreenCenter{512, 384};
constexpr int MostParticles = 100000;  // whatever the file says

// The pixels for whose index isPoint is true, as places relative to the picture's middle.
template <class IsPoint> std::vector<Point> FindPoints(int columns, int rows, IsPoint isPoint) {
    std::vector<Point> points;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            if (isPoint(size_t(row) * columns + column)) points.push_back({column - columns / 2, row - rows / 2});
    return points;
}

}

ParticleEmitter::ParticleEmitter(const ParticleSettings& settings, ParticleSystemAPI& api) : settings(settings) {
    SetRespMask(settings.respMaskName, api);
    SetSprite(settings.spriteName, api);
    this->settings.numAnimFrame = std::min(settings.numAnimFrame, this->settings.numAnimFrame);
}

void ParticleEmitter::SetSprite(const std::string& path, ParticleSystemAPI& api) {
    settings.spriteName = path;
    sprite = api.LoadImage(path);
    if (sprite) settings.numAnimFrame = sprite->GetWidth() / sprite->GetHeight();
    else settings.partType = ParticleSettings::Square;
}

void ParticleEmitter::SetRespMask(const std::string& path, ParticleSystemAPI& api) {
    settings.respMaskName = path;
    spawnPoints.clear();
    if (path.empty()) return;
    auto mask = api.LoadImage(path);
    if (!mask) return;
    std::vector<uint32_t> pixels = mask->GetBits();
    if (pixels.empty()) return;
    spawnPoints = FindPoints(mask->GetWidth(), mask->GetHeight(), [&](size_t at) { return pixels[at] != 0xFF000000; });
}

void ParticleEmitter::SetSpawnMask(int rows, const uint8_t* data, int step, int columns, int threshold) {
    if (!data) return;
    spawnPoints = FindPoints(columns, rows, [&](size_t at) { return data[at * step] > threshold; });
    settings.typeResp = ParticleSettings::PointList;
}

void ParticleEmitter::SetPosition(float x, float y) {
    systemPlace = {x, y};
    wallShift = SubtractPoints(systemPlace, ScreenCenter);
}

void ParticleEmitter::MoveWithParticles(float x, float y) {
    FloatPoint way{x - settings.posX, y - settings.posY};
    for (Particle& particle : particles) particle.place = AddPoints(particle.place, way);
    settings.posX = x;
    settings.posY = y;
}

bool ParticleEmitter::HasRoomForBatch() const {
    if (settings.typeResp == ParticleSettings::PointList && spawnPoints.empty()) return false;
    int64_t count = int64_t(particles.size()) + settings.numGenerateParticle;
    return count <= std::min(settings.maxParticles, MostParticles);
}

FloatPoint ParticleEmitter::GetParticleOrigin() const {
    return settings.posType == ParticleSettings::OnEmitter ? GetOrigin() : FloatPoint{};
}

void ParticleEmitter::Update(float seconds) {
    generationTimer += seconds;
    if (settings.timeForGenerate <= generationTimer) {
        generationTimer = 0;
        if (HasRoomForBatch())
            for (int i = 0; i < settings.numGenerateParticle; ++i) particles.emplace_back(*this);
    }
    FloatPoint origin = GetParticleOrigin();
    for (Particle& particle : particles) particle.Update(*this, seconds, origin);
    std::erase_if(particles, [](const Particle& particle) { return !particle.IsAlive(); });
}

void ParticleEmitter::Draw(ParticleSystemAPI& api) const {
    FloatPoint origin = GetParticleOrigin();
    for (int mode : {ParticleSettings::Cover, ParticleSettings::AddLight}) {
        if (settings.blendType != mode && settings.blendType != ParticleSettings::Both) continue;
        api.SetBlendMode(mode);
        for (const Particle& particle : particles) particle.Draw(*this, origin, api);
    }
    api.SetBlendMode(ParticleSettings::Cover);
}
