#pragma once
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/layers/LayerFadeEffector.h"

namespace ispy {

// Cross-fades an object into its next state, or into another object. What the player has taken stays away
// unless another object's script puts it back.
class SwitchLayerAction : public Action {
    void Read(const XmlNode& node) override {
        otherName = node.GetString("layer");
        seconds = ReadFloat(node, "fade_time", 0.5f);
    }

    void Run() override {
        Object* object = GetTarget();
        Object* other = otherName.empty() ? object : GetLevel().FindObjectFor(place, otherName);
        if (!object || !other) return;
        Layer* from = object->IsAway() ? nullptr : object->CurrentStateLayer();
        if (owner != other) other->taken = false;
        const bool staysAway = other->IsAway();
        if (otherName.empty()) {
            object->NextState(true);
        } else {
            if (object->shadow) ShowLayer(*object->shadow, false);
            if (other->shadow && !staysAway) ShowLayer(*other->shadow, true);
        }
        Layer* to = other->CurrentStateLayer();
        if (from != to) FadeAlone(from, false);
        if (!staysAway) FadeAlone(to, true);
    }

    void FadeAlone(Layer* layer, bool fadeIn) const {
        if (layer) layer->graphic->SetEffector(new LayerFadeEffector(fadeIn, *layer, 0, seconds));
    }

    std::string otherName;
    float seconds = 0;
};

}
