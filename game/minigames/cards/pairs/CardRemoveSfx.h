#pragma once
#include <memory>

#include "game/minigames/cards/pairs/CardGraphic.h"

// A card that has been paired: it grows, then drifts off the screen with a trail of sparks.
class CardRemoveSfx {
public:
    CardRemoveSfx(CardGraphic& card, const ParticlesWrapper& trail);

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;
    bool IsOver() const { return elapsed >= 4; }

private:
    CardGraphic* card;
    std::unique_ptr<ParticlesWrapper> particles;
    float elapsed = 0;
};
