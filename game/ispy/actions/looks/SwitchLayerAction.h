#pragma once
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/layers/LayerFadeEffector.h"

namespace ispy {

// Cross-fades an object into its next state, or into another object. One that has been carried off stays unseen.
class SwitchLayerAction : public Action {
    void Read(const XmlNode& node) override {
        otherName = node.GetString("layer");
        seconds = ReadFloat(node, "fade_time", 0.5f);
    }

    void Run() override {
        Object* object = GetTarget();
        Object* other = otherName.empty() ? object : GetLevel().FindObjectFor(place, otherName);
        if (!object || !other) return;
        Layer* from = object->CurrentStateLayer();
        if (otherName.empty()) {
            object->NextState(true);
        } else {
            object->SetStateLayerVisible(false);
            if (!other->away) other->SetStateLayerVisible(true);
        }
        if (!object->away) FadeAlone(from, false);
        if (!other->away) FadeAlone(other->CurrentStateLayer(), true);
    }

    void FadeAlone(Layer* layer, bool fadeIn) const {
        if (layer) layer->graphic->SetEffector(new LayerFadeEffector(fadeIn, *layer, 0, seconds));
    }

    std::string otherName;
    float seconds = 0;
};

}
