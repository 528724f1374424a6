#pragma once
#include <vector>

#include "game/graphic/animation/ShakerList.h"
#include "game/ispy/layers/Scroller.h"
#include "game/ispy/layers/SpecLayer.h"

namespace ispy {

// The weather of a scene: particles, swaying pictures and drifting ones.
class EffectLayer : public SpecLayer {
public:
    void Load(const XmlNode& node, FloatPoint offset) override;

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;

    void SetOffset(float x, float y) override;
    void MoveBy(float dx, float dy) override;
    Extent GetXExtent() const override;

    void StopEffectors(bool finish) override;  // only its particles
    bool IsIdle() const override {
        return graphic->EffectorsFinished() && (!ownParticles || ownParticles->IsFinished());
    }

private:
    std::unique_ptr<ParticlesWrapper> ownParticles;
    ShakerList shakers;
    std::vector<Scroller> scrollers;
};

}
