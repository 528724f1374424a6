#pragma once
#include "game/graphic/effectors/MoveEffector.h"
#include "game/minigames/match3/elements/Match3Element.h"

namespace GameMatch3 {

// Carries an element across the screen in a second, without its shadow and its key piece.
class Match3ElementGraphic : public graphic::SharedImageGraphic {
public:
    static constexpr graphic::TimeWindow cFlight{0, 1};

    Match3ElementGraphic(std::unique_ptr<Match3Element> carried, FloatPoint from, FloatPoint to)
        : SharedImageGraphic(carried->GetImage()), element(std::move(carried)) {
        SetEffector(new graphic::MoveEffector(cFlight, from.x, from.y, to.x, to.y, new graphic::modifiers::SinExpand));
    }

    void Draw(Lumo::Graphics& graphics) override {
        element->SetPosition(GetPosition());
        element->DrawParticles(graphics);
        SharedImageGraphic::Draw(graphics);
    }

    const std::unique_ptr<Match3Element> element;
};

}
