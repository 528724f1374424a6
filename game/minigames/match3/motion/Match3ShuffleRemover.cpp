#include "game/minigames/match3/motion/Match3ShuffleRemover.h"

#include <algorithm>

#include "framework/app/basics/Helpers.h"
#include "game/minigames/match3/keys/KeyPiece.h"

namespace GameMatch3 {

void Match3ShuffleRemover::Start(std::vector<std::unique_ptr<Match3Element>> elements) {
    active = true;
    for (auto& element : elements) {
        const FloatPoint from = element->GetPosition();
        flights.push_back(new Match3ElementGraphic(std::move(element), from, ChooseTarget()));
    }
}

FloatPoint Match3ShuffleRemover::ChooseTarget() const {
    constexpr float margin = 80;
    const float right = float(screenSize.x) + margin, bottom = float(screenSize.y) + margin;
    const float x = Rand(right + margin) - margin, y = Rand(bottom + margin) - margin;
    const FloatPoint sides[] = {{x, -margin}, {x, bottom}, {-margin, y}, {right, y}};
    return sides[RandomBelow(4)];
}

void Match3ShuffleRemover::Update(float seconds) {
    if (active && std::ranges::all_of(flights, [](const auto& flight) { return flight->EffectorsFinished(); }))
        Finish();
    for (const auto& flight : flights) flight->UpdateEffectors(seconds);
}

void Match3ShuffleRemover::Finish() {
    active = false;
    for (const auto& flight : flights)
        if (KeyPiece* piece = flight->element->GetKeyPiece()) piece->ReturnToPool();
    flights.clear();
    handler.OnShuffleFinished();
}

void Match3ShuffleRemover::Draw(Lumo::Graphics& graphics) const {
    for (const auto& flight : flights) flight->Draw(graphics);
}

}
