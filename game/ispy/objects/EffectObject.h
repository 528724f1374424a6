#pragma once
#include "game/ispy/effects/EffectFactory.h"
#include "game/ispy/objects/Object.h"

namespace ispy {

// A nameless object that only keeps the effects of a layer alive.
class EffectObject : public Object {
public:
    EffectObject(Level& level, const XmlNode& node, Layer* layer, FloatPoint offset,
                 const std::shared_ptr<MovePaths>& paths)
        : Object(level) {
        if (layer) states.push_back(layer);
        CreateNamedEffect(this, node, offset, effects);
        for (const auto& effect : effects) effect->SetPaths(paths);
    }

    void StartOwnEffects() {
        for (const auto& effect : effects) effect->Start();
    }

private:
    Effects effects;
};

}
