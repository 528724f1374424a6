#pragma once
#include "game/graphic/effectors/Modifiers.h"
#include "game/ispy/effects/effectors/EffectorEffect.h"

namespace ispy {

// An effect that leads from one pair of numbers to another, along a curve.
class PairEffect : public EffectorEffect {
protected:
    void Read(const XmlNode& node) override {
        window = ReadStartEnd(node);
        source = ReadXYPair("src", node);
        destination = ReadXYPair("dst", node);
        curve = ReadCurveModifier(node);
    }

    graphic::TimeWindow window;
    FloatPoint source, destination;
    Lumo::Ref<graphic::modifiers::BaseModifier> curve;
};

}
