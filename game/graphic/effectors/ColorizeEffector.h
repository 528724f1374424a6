#pragma once
#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/EffectorWithTimeModifier.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Changes its node's tint and opacity.
class ColorizeEffector : public EffectorWithTimeModifier {
public:
    ColorizeEffector(const TimeWindow& window, const Color& from, const Color& to,
                     const Lumo::Ref<modifiers::BaseModifier>& modifier = nullptr)
        : EffectorWithTimeModifier(window, modifier), from(from), to(to) {}
    Lumo::Ref<Effector> Clone() const override { return new ColorizeEffector(*this); }

    Color from;
    Color to;

protected:
    void Apply() override {
        float progress = GetProgress();
        auto mix = [progress](int first, int last) { return int(Lerp(float(first), float(last), progress)); };
        target->SetColor(
            {mix(from.red, to.red), mix(from.green, to.green), mix(from.blue, to.blue), mix(from.alpha, to.alpha)});
    }
};

}
