#pragma once
#include <cmath>
#include <optional>

#include "game/graphic/effectors/RotateEffector.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/effects/effectors/EffectorEffect.h"

namespace ispy {

// Turns a layer to or by a given angle, in a given time or at a given speed.
class RotateEffect : public EffectorEffect {
    void Read(const XmlNode& node) override {
        window = ReadStartEnd(node);
        if (node.HasAttribute("src")) source = ReadAngle(node, "src");
        if (node.HasAttribute("delta")) delta = ReadAngle(node, "delta");
        destination = ReadAngle(node, "dst");
        speed = ReadAngle(node, "speed");
    }

    Lumo::Ref<graphic::Effector> PrepareStart(const graphic::Graphic& picture) override {
        const float from = source.value_or(picture.angle), to = delta ? from + *delta : destination;
        if (speed != 0) window.end = window.start + std::abs((to - from) / speed);
        return new graphic::RotateEffector(window, from, to);
    }

    graphic::TimeWindow window;
    std::optional<float> source, delta;
    float destination = 0, speed = 0;
};

}
