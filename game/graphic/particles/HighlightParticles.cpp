#include "game/graphic/particles/HighlightParticles.h"

#include <algorithm>

#include "framework/app/LumoAppBase.h"

void HighlightParticles::Load(const XmlNode& node) {
    particles = CreateParticlesFromXml(node, "path");
    particles->Stop();
    multiply = node.GetFloat("particles_highlight_mutliply");
}

void HighlightParticles::SetRect(const Rect& rect) {
    if (!particles || particles->system.emitters.empty() || !gLumoAppBase) return;
    Rect frame = ClampRectInto(rect, {0, 0, gLumoAppBase->width, gLumoAppBase->height});
    particles->system.emitters.front().ClearSpawnPoints();
    particles->AddRectOutlinePoints(frame.x, frame.y, frame.width, frame.height);
    particles->Resume();
    particles->SetMaxParticles(int(std::clamp(float(frame.width + frame.height) * 2 * multiply, 0.0f, 1e9f)));
}
