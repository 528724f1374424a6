#include "game/menus/scenes/OpeningAnimation.h"

#include "game/ispy/SceneReaders.h"

OpeningAnimation::OpeningAnimation(ispy::Level& level, const XmlNode& element)
    : level(level), timeLeft(ispy::ReadWaitingTime(element, "time", 0)), heldObjects(level.objects) {
    std::erase_if(level.objects, [](const ispy::Object* object) { return object->name != "[top]"; });
    for (ispy::Layer* layer : level.drawOrder) layer->graphic->CopyTo(savedLayerStates[layer]);
    for (XmlNode node = element.GetChild("Layer"); node.IsValid(); node.Next()) LoadLayer(node);
    for (XmlNode node = element.GetChild("Object"); node.IsValid(); node.Next())
        createdObjects.emplace_back(level.AddObject(std::make_unique<ispy::Object>(level)))->Load(node);
    ispy::ReadActions(element, level.levelObject, actions);
}

void OpeningAnimation::LoadLayer(const XmlNode& element) {
    if (!element.GetBool("hide")) {
        auto* layer = level.InsertLayer(std::make_unique<ispy::Layer>(), element.GetString("after"), level.After);
        createdLayers.emplace_back(layer)->Load(element, level.offset);
    } else if (ispy::Layer* layer = level.RequireLayer(element, "name")) {
        hiddenLayers.emplace_back(layer)->visible = false;
    }
}

bool OpeningAnimation::IsEmpty() const {
    return IsOver() && hiddenLayers.empty() && createdLayers.empty() && actions.empty();
}

void OpeningAnimation::GiveSceneBack() {
    actions.clear();
    for (ispy::Object* object : createdObjects) object->ReleaseParts();
    level.objects = heldObjects;
    for (ispy::Layer* layer : createdLayers) std::erase(level.drawOrder, layer);
    for (ispy::Layer* layer : hiddenLayers) layer->visible = true;
    for (auto& [layer, state] : savedLayerStates) state.CopyTo(*layer->graphic);
}
