#include "game/graphic/particles/OrbitParticles.h"

#include <cmath>
#include <numbers>

void OrbitParticles::Start(std::unique_ptr<ParticlesWrapper> effect, bool circles, FloatPoint at) {
    particles = std::move(effect);
    orbit = circles;
    center = at;
    time = 0;
    if (!particles) return;
    particles->Resume();
    particles->KillParticles();
    particles->MoveTo(at.x, at.y);
    Update(0);
}

void OrbitParticles::Update(float seconds) {
    constexpr float radius = 45, radiansPerSecond = 1.2f * std::numbers::pi_v<float>;
    if (particles && particles->IsFinished()) particles.reset();
    if (!particles) return;
    if (orbit) {
        time += seconds;
        const float angle = time * radiansPerSecond;
        particles->MoveTo(center.x + radius * std::cos(angle), center.y + radius * std::sin(angle));
    }
    particles->Update(seconds);
}

void OrbitParticles::Draw(Lumo::Graphics& graphics) const {
    if (particles) particles->Draw(graphics);
}
