#pragma once
#include <algorithm>

#include "game/graphic/effectors/AlphaEffector.h"
#include "game/ispy/effects/effectors/EffectorEffect.h"

namespace ispy {

// Changes a layer's opacity to or by a given value.
class AlphaEffect : public EffectorEffect {
    void Read(const XmlNode& node) override {
        window = ReadStartEnd(node);
        if (node.HasAttribute("src")) source = std::min(float(node.GetInt("src")), 255.0f);
        destination = float(node.GetInt("dst"));
        delta = float(node.GetInt("delta"));
    }

    Lumo::Ref<graphic::Effector> PrepareStart(const graphic::Graphic& picture) override {
        const float from = delta != 0 || source < 0 ? float(picture.color.alpha) : source;
        return new graphic::AlphaEffector(window, from,
                                          std::clamp(delta != 0 ? from + delta : destination, 0.0f, 255.0f));
    }

    graphic::TimeWindow window;
    float source = -1, destination = 0, delta = 0;
};

}
