#include "game/frame/buttons/Sparks.h"

#include "game/graphic/particles/ParticlesAutoStopWrapper.h"

Sparks::Sparks() = default;
Sparks::~Sparks() = default;

void Sparks::Load(const XmlNode& element, Point place) {
    if (element.IsValid()) Load(element.GetString("path"), element.GetFloat("stop"), place);
}

void Sparks::Load(const std::string& path, float stopTime, Point place) {
    particles = std::make_unique<ParticlesAutoStopWrapper>(path, stopTime);
    MoveTo(place);
    Kill();
}

void Sparks::MoveTo(Point place) {
    if (particles) MoveParticlesTo(*particles, place.x, place.y);
}

void Sparks::Restart() {
    if (particles) particles->Reset();
}

void Sparks::Stop() {
    if (particles) particles->Stop();
}

void Sparks::Kill() {
    Stop();
    if (particles) particles->KillParticles();
}

bool Sparks::IsEmitting() const { return particles && !particles->IsStopped(); }

void Sparks::Update(float seconds) {
    if (particles) particles->Update(seconds);
}

void Sparks::Draw(const Lumo::Graphics& graphics) const {
    if (!particles) return;
    Lumo::Graphics unclipped(graphics);
    unclipped.ClearClipRect();
    particles->Draw(unclipped);
}
