#pragma once
#include "game/graphic/effectors/CompositeEffector.h"
#include "game/ispy/effects/effectors/EffectorEffect.h"

namespace ispy {

// Several steps of moving, turning, scaling and fading as one effect.
class CompositeEffect : public EffectorEffect {
    void Read(const XmlNode& node) override { prototype->LoadEffect(node); }

    Lumo::Ref<graphic::Effector> PrepareStart(const graphic::Graphic&) override {
        const Lumo::Ref<graphic::Effector> run = prototype->Clone();
        run->window = prototype->window;  // pauses are the idle wrapper's business
        return run;
    }

    Lumo::Ref<graphic::CompositeEffector> prototype = new graphic::CompositeEffector;
};

}
