#include "game/ispy/effects/Effect.h"

#include "game/ispy/Level.h"
#include "game/ispy/SceneSound.h"

namespace ispy {

void Effect::Load(const XmlNode& node, Object* forObject) {
    object = forObject;
    place = node.GetPlace();
    targetLayer = node.GetString("target_layer");
    sound = node.GetString("sound");
    Read(node);
}

Layer* Effect::GetTargetLayer() const {
    if (!object) return nullptr;
    return targetLayer.empty() ? object->CurrentStateLayer() : object->level->FindLayerFor(place, targetLayer);
}

void Effect::Start() {
    if (MayBeHeard()) PlaySceneSound(sound);
}

void Effect::SitOn(Layer* layer) {
    while (!layers.empty()) layers.back()->DetachEffect(*this);
    if (layer) layer->AttachEffect(*this);
}

bool Effect::MayBeHeard() const { return !object || !object->level->IsLoading(); }

}
