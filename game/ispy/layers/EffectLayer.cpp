#include "game/ispy/layers/EffectLayer.h"

#include "framework/app/LumoAppBase.h"
#include "game/graphic/Numbers.h"
#include "game/ispy/SceneReaders.h"

namespace ispy {

void EffectLayer::Load(const XmlNode& node, FloatPoint offset) {
    name = node.GetString("name");
    visible = ReadBool(node, "visible", true);
    if (node.HasAttribute("particles")) {
        ownParticles = std::make_unique<ParticlesWrapper>(node.GetString("particles"));
        position = AddPoints(ReadScenePoint(node, "x", "y"), offset);
        if (node.GetBool("screen"))
            position = AddPoints(position, {float(gLumoAppBase->width / 2), float(gLumoAppBase->height / 2)});
        ownParticles->MoveTo(position.x, position.y);
    }
    shakers.Load(node.GetChild("Shakers"), offset.x, offset.y);
    for (XmlNode scroller = node.GetChild("Scrollers").GetChild("Scroller"); scroller.IsValid(); scroller.Next())
        scrollers.emplace_back(scroller, offset);
}

void EffectLayer::Update(float seconds) {
    shakers.Update(seconds);
    if (ownParticles) ownParticles->Update(seconds);
    for (Scroller& scroller : scrollers) scroller.Update(seconds);
    Layer::Update(seconds);
}

void EffectLayer::Draw(Lumo::Graphics& graphics) {
    Layer::Draw(graphics);
    for (const Scroller& scroller : scrollers) scroller.Draw(graphics);
    shakers.Draw(graphics);
    if (ownParticles) ownParticles->Draw(graphics);
}

void EffectLayer::SetOffset(float x, float y) {
    const FloatPoint way = SubtractPoints({x, y}, graphic->GetOffset());
    Layer::SetOffset(x, y);
    if (!ownParticles) return;
    for (ParticleEmitter& emitter : ownParticles->system.emitters)
        emitter.MoveWithParticles(emitter.settings.posX + way.x, emitter.settings.posY + way.y);
}

void EffectLayer::MoveBy(float dx, float dy) {
    Layer::MoveBy(dx, dy);
    if (ownParticles) ownParticles->MoveTo(position.x, position.y);
}

Layer::Extent EffectLayer::GetXExtent() const {
    if (!ownParticles || !scrollers.empty() || !shakers.IsEmpty()) return SpecLayer::GetXExtent();
    return {TruncateToInt(position.x), TruncateToInt(position.x)};
}

void EffectLayer::StopEffectors(bool finish) {
    if (ownParticles) finish ? ownParticles->Stop() : ownParticles->KillParticles();
}

}
