#include "game/graphic/particles/ParticlesWrapper.h"

#include "framework/app/LumoAppBase.h"
#include "game/graphic/GameServices.h"
#include "game/graphic/particles/ParticleHollinAPI.h"

static ParticleSystem LoadSystem(const std::string& path) {
    ParticleHollinAPI api;
    return ParticleSystem::LoadFromFile(path, api);
}

ParticlesWrapper::ParticlesWrapper(const std::string& path) : system(LoadSystem(path)) {
    for (const ParticleEmitter& emitter : system.emitters) savedMaxParticles.push_back(emitter.settings.maxParticles);
}

ParticlesWrapper::ParticlesWrapper(const ParticlesWrapper& other)
    : system(other.system), savedMaxParticles(other.savedMaxParticles), stopped(true) {
    Reset();
}

void ParticlesWrapper::Update(float seconds) {
    system.Update(seconds);
    time += seconds;
}

void ParticlesWrapper::Draw(Lumo::Graphics& graphics) const {
    ParticleHollinAPI api(&graphics);
    const auto* services = graphic::GameServices::Current();
    system.Draw(api, !services || services->IsEyeCandyOn());
}

void ParticlesWrapper::Stop() {
    if (stopped) return;
    SetMaxParticles(0);
    stopped = true;
}

void ParticlesWrapper::Resume() {
    if (!stopped) return;
    for (size_t i = 0; i < savedMaxParticles.size(); ++i)
        system.emitters[i].settings.maxParticles = savedMaxParticles[i];
    stopped = false;
}

void ParticlesWrapper::SetMaxParticles(int count) {
    for (ParticleEmitter& emitter : system.emitters) emitter.settings.maxParticles = count;
}

void ParticlesWrapper::Reset() {
    KillParticles();
    Resume();
    time = 0;
}

void ParticlesWrapper::MoveWithParticles(float x, float y) {
    for (ParticleEmitter& emitter : system.emitters) emitter.MoveWithParticles(x, y);
}

void ParticlesWrapper::AddRectOutlinePoints(int x, int y, int width, int height) {
    if (system.emitters.empty()) return;
    ParticleEmitter& emitter = system.emitters.front();
    for (int side : {y, y + height})
        for (int i = x; i < x + width; ++i) emitter.AddSpawnPoint(i, side);
    for (int side : {x, x + width})
        for (int i = y; i < y + height; ++i) emitter.AddSpawnPoint(side, i);
}

void MoveParticlesTo(ParticlesWrapper& particles, int x, int y) { particles.MoveTo(float(x), float(y)); }

void CenterParticlesOnScreen(ParticlesWrapper& particles) {
    if (!gLumoAppBase) return;
    const ParticleSystem& system = particles.system;
    particles.MoveTo(system.x + float(gLumoAppBase->width) * 0.5f, system.y + float(gLumoAppBase->height) * 0.5f);
}

std::unique_ptr<ParticlesWrapper> CreateParticlesFromXml(const XmlNode& node, const std::string& attribute) {
    return std::make_unique<ParticlesWrapper>(node.GetString(attribute));
}
