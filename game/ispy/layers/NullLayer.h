#pragma once
#include "game/ispy/layers/SpecLayer.h"

namespace ispy {

// A layer that shows nothing, for effects that must lie above everything.
class NullLayer : public SpecLayer {
public:
    explicit NullLayer(const std::string& name) : SpecLayer(name) { drawGraphic = false; }
};

}
