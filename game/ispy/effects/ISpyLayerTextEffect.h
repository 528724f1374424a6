#pragma once
#include "game/ispy/effects/Effect.h"

namespace ispy {

// A text that stands on a layer.
class ISpyLayerTextEffect : public Effect {
public:
    ISpyLayerTextEffect(const XmlNode& node, Layer& layer);  // attaches itself

    Layer* GetLayer() const;
};

}
