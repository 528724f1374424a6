#pragma once
#include "game/graphic/XmlReaders.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/ispy/effects/Effect.h"

namespace ispy {

// An effect that hands an effector to its layer's picture, which steps it from then on.
class EffectorEffect : public Effect {
public:
    ~EffectorEffect() override { EffectorEffect::Stop(); }

    void Start() override;  // does nothing while it runs
    void Update(float seconds) override;
    void Stop() override;
    void Finish() override;
    bool IsFinished() const override { return !effector || effector->IsFinished(); }

protected:
    virtual Lumo::Ref<graphic::Effector> PrepareStart(const graphic::Graphic& picture) = 0;  // the effector for one run

private:
    Lumo::Ref<graphic::Effector> effector;
};

}
