#include "game/boards/finish/LevelFinishedEffect.h"

#include "game/boards/finish/Banner.h"

void LevelFinishedEffect::Start() {
    banner = UnfoldBanner("interface/level_finished", center);
    banner->AddEffector(new graphic::AlphaEffector({2.5f, 3.5f}, 255, 0));
    MoveParticlesTo(sparks, center.x, center.y);
    sparks.Reset();
}

void LevelFinishedEffect::Update(float seconds) {
    banner->UpdateEffectors(seconds);
    sparks.Update(seconds);
}

void LevelFinishedEffect::Draw(Lumo::Graphics& graphics) {
    banner->Draw(graphics);
    sparks.Draw(graphics);
}
