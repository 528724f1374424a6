#pragma once
#include "game/graphic/effectors/Effector.h"
#include "game/graphic/effectors/Modifiers.h"

namespace graphic {

// An effector whose progress follows a curve; without one it is linear.
class EffectorWithTimeModifier : public Effector {
public:
    explicit EffectorWithTimeModifier(const TimeWindow& window = {},
                                      const Lumo::Ref<modifiers::BaseModifier>& modifier = nullptr)
        : Effector(window), modifier(modifier) {}
    Lumo::Ref<Effector> Clone() const override { return new EffectorWithTimeModifier(*this); }

    virtual float GetProgress() const { return modifier ? modifier->Apply(GetLinearProgress()) : GetLinearProgress(); }

    Lumo::Ref<modifiers::BaseModifier> modifier;
};

}
