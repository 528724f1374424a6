#pragma once
#include "game/ispy/actions/Action.h"
#include "game/ispy/layers/Layer.h"

namespace ispy {

// Ends the effects that play on an object.
class StopEffectsAction : public Action {
    void Read(const XmlNode& node) override { finish = node.GetBool("finish"); }

    void Run() override {
        if (Layer* layer = GetTargetLayer()) layer->StopEffectors(finish);
    }

    bool finish = false;
};

}
