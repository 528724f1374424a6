#include "game/boards/dialogs/ParticleSpawnerParams.h"

#include <algorithm>

#include "framework/app/basics/Helpers.h"
#include "game/graphic/GameServices.h"
#include "game/graphic/Numbers.h"

void ParticleSpawnerParams::Load(const XmlNode& element) {
    for (XmlNode particle = element.GetChild("particle"); particle.IsValid(); particle.Next())
        models.Add(LoadAutoStopParticles(particle));
    randomTime = element.GetFloat("random_time");
    constantTime = element.GetFloat("constant_time");
    most = std::min(element.GetInt("max"), 100);
}

void ParticleSpawnerParams::Update(float seconds, bool ending) {
    constexpr float haste = 4;
    if (models.wrappers.empty()) return;
    if (ending) {
        live.Stop();
        seconds *= haste;
    } else if ((wait -= seconds) < 0) {
        if (sinceSound++ >= Rand(5) + 3) {
            if (auto* services = graphic::GameServices::Current()) services->PlayEffectSound("fireworks");
            sinceSound = 0;
        }
        Spawn();
        wait += Rand(randomTime) + constantTime;
    }
    live.RemoveFinished();
    live.Update(seconds);
}

void ParticleSpawnerParams::Spawn() {
    if (CountAlive() >= most) return;
    const ParticlesWrapper& model = *models.wrappers[size_t(RandomBelow(int(models.wrappers.size())))];
    const float y = 50 + Rand(350.0f), x = 50 + Rand(700.0f);
    live.AddCopy(model, x, y);
}
