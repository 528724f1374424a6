#pragma once
#include <optional>

#include "game/ispy/actions/Action.h"
#include "game/ispy/actions/looks/Fade.h"
#include "game/ispy/layers/Layer.h"
#include "game/ispy/layers/LayerFadeEffector.h"
#include "game/ispy/objects/Object.h"

namespace ispy {

// Shows or hides a layer, and lets clicks hit it or pass through.
class LayerStateAction : public Action {
    void Read(const XmlNode& node) override {
        name = node.GetString("layer");
        fade.Read(node);
        // Means the opposite of what it says; scene files rely on that.
        if (node.HasAttribute("transparent")) transparent = ReadTriState(node, "transparent") != TriState::Set;
    }

    void Run() override {
        Layer* layer = name.empty() ? nullptr : GetTargetLayer(name);
        if (!layer) return;
        if (fade.isWanted && fade.shows && layer->owner) layer->owner->taken = false;
        if (fade.isWanted && fade.seconds > 0.01f) FadeLayer(*layer, fade.shows, fade.delay, fade.delay + fade.seconds);
        else if (fade.isWanted) ShowLayer(*layer, fade.shows);
        layer->transparent = transparent.value_or(layer->transparent);
    }

    std::string name;
    Fade fade;
    std::optional<bool> transparent;
};

}
