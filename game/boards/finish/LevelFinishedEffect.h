#pragma once
#include "game/boards/finish/LevelFinishedEffectBase.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"

// A banner that comes with a burst of sparks, stays a moment and fades.
class LevelFinishedEffect : public LevelFinishedEffectBase {
public:
    explicit LevelFinishedEffect(Point center) : center(center) {}

    void Start() override;
    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    bool IsRunning() const override { return banner && !banner->EffectorsFinished(); }

private:
    Point center;
    Lumo::Ref<graphic::Graphic> banner;
    ParticlesAutoStopWrapper sparks{"ps/level_finished.ps", 1};
};
