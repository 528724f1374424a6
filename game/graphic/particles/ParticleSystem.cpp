#include "game/graphic/particles/ParticleSystem.h"

#include <algorithm>
#include <cstdio>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"

ParticleSystem ParticleSystem::LoadFromFile(const std::string& path, ParticleSystemAPI& api) {
    std::printf("Loading Particle System from [%s]...\n", path.c_str());
    ParticleSystem system;
    XmlFile file(path);
    XmlNode root = file.GetFirstChild();
    system.mandatory = root.GetBool("mandatory");
    const std::vector<XmlNode> nodes = GetLeadingChildren(root, "ParticleEmitter");
    if (file.IsLoaded() && nodes.empty()) TellProblem(path, "holds no particle emitter");
    for (const XmlNode& node : nodes) {
        ParticleSettings settings;
        if (!settings.Read(node)) {
            TellProblem(node, "the emitter lacks a section");
            continue;
        }
        system.emitters.emplace_back(settings, api);
        std::printf("  AddEmitter [%s]\n", settings.name.c_str());
    }
    return system;
}

void ParticleSystem::Update(float seconds) {
    for (ParticleEmitter& emitter : emitters) emitter.Update(seconds);
}

void ParticleSystem::Draw(ParticleSystemAPI& api, bool force) const {
    if (!force && !mandatory) return;
    for (auto emitter = emitters.rbegin(); emitter != emitters.rend(); ++emitter) emitter->Draw(api);
}

void ParticleSystem::SetPosition(float newX, float newY) {
    x = newX;
    y = newY;
    for (ParticleEmitter& emitter : emitters) emitter.SetPosition(x, y);
}

void ParticleSystem::KillParticles() {
    for (ParticleEmitter& emitter : emitters) emitter.KillParticles();
}

bool ParticleSystem::HasParticles() const {
    return std::any_of(emitters.begin(), emitters.end(), [](auto& emitter) { return !emitter.particles.empty(); });
}
