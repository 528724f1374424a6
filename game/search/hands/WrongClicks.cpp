#include "game/search/hands/WrongClicks.h"

#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/MoveEffector.h"
#include "game/graphic/nodes/SharedImageGraphic.h"
#include "platform/system/Time.h"

namespace ispy {

void WrongClicks::Add(Point at) {
    constexpr uint32_t longestGap = 2000;
    constexpr int forgiven = 2;
    const uint32_t now = platform::Milliseconds();
    count = count < limit && now - lastTime <= longestGap ? count + 1 : 1;
    lastTime = now;
    Mark(at);
    if (count > forgiven && penaltyImage) ShowPenalty(at);
}

void WrongClicks::Mark(Point at) {
    if (!particles) return;
    MoveParticlesTo(*particles, at.x, at.y);
    particles->Reset();
}

void WrongClicks::ShowPenalty(Point at) {
    const float x = float(at.x), y = float(at.y);
    const auto& picture = penalties.emplace_back(new graphic::SharedImageGraphic(penaltyImage));
    picture->AddEffector(
        new graphic::MoveEffector({0, 2}, x, y, x, std::max(30.0f, y - 70), new graphic::modifiers::SinExpand));
    picture->AddEffector(new graphic::AlphaEffector({1, 2}, 255, 0));
}

void WrongClicks::Update(float seconds) {
    if (particles) particles->Update(seconds);
    for (const auto& picture : penalties) picture->Update(seconds);
    std::erase_if(penalties, [](const auto& picture) { return picture->EffectorsFinished(); });
}

void WrongClicks::Draw(Lumo::Graphics& graphics) const {
    if (particles) particles->Draw(graphics);
    for (const auto& picture : penalties) picture->Draw(graphics);
}

}
