#include "game/ispy/effects/attached/ParticleEffect.h"

#include "framework/app/LumoAppBase.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/layers/Layer.h"

namespace ispy {

void ParticleEffect::Read(const XmlNode& node) {
    const float stop = node.GetFloat("stop") > 0 ? node.GetFloat("stop") : 1;
    prototype = node.HasAttribute("stop") ? std::make_unique<ParticlesAutoStopWrapper>(node.GetString("path"), stop)
                                          : CreateParticlesFromXml(node, "path");
    startDelay = node.GetFloat("start");
    onScreen = std::string(node.GetString("align")).find("screen") != std::string::npos;
    shift = AddPoints(ReadScenePoint(node, "x", "y"), onScreen ? levelOffset : FloatPoint());
}

void ParticleEffect::Start() {
    Layer* layer = GetTargetLayer();
    if (!layer || (particles && !particles->IsFinished())) return;
    Effect::Start();
    elapsed = 0;
    particles = prototype->Clone();
    const FloatPoint middle(float(gLumoAppBase->width / 2), float(gLumoAppBase->height / 2));
    const FloatPoint origin = AddPoints(onScreen ? middle : layer->GetPosition(), shift);
    particles->MoveTo(origin.x, origin.y);
    SitOn(layer);
}

void ParticleEffect::Update(float seconds) {
    elapsed += seconds;
    if (particles && startDelay <= elapsed) particles->Update(seconds);
}

void ParticleEffect::Draw(Lumo::Graphics& graphics) {
    if (particles && startDelay < elapsed) particles->Draw(graphics);
}

void ParticleEffect::Stop() {
    Finish();
    if (particles) particles->KillParticles();
}

void ParticleEffect::Finish() {
    if (particles) particles->Stop();
}

}
