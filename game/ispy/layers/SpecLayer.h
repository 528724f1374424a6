#pragma once
#include <climits>

#include "game/ispy/layers/Layer.h"

namespace ispy {

// Base of what a screen draws by itself between the layers of a scene, such as a card table. It is never hit.
class SpecLayer : public Layer {
public:
    using Layer::Layer;

    bool HitTest(int, int) const override { return false; }
    Lumo::Ref<Lumo::Image> GetImage() const override { return nullptr; }
    Extent GetXExtent() const override { return {INT_MIN, INT_MAX}; }  // it may draw anywhere
};

}
