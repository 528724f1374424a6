#include "game/minigames/cards/pairs/CardRemoveSfx.h"

#include "game/graphic/Numbers.h"

CardRemoveSfx::CardRemoveSfx(CardGraphic& card, const ParticlesWrapper& trail) : card(&card), particles(trail.Clone()) {
    card.SetSelected(true);
    card.StopParticles();
}

void CardRemoveSfx::Update(float seconds) {
    if (card->IsIdle()) {
        elapsed += seconds;
        card->SetPosition(AddPoints(card->GetPosition(), {-200 * seconds, 400 * seconds}));
    }
    particles->MoveTo(card->GetPosition().x, card->GetPosition().y);
    particles->Update(seconds);
}

void CardRemoveSfx::Draw(Lumo::Graphics& graphics) const {
    card->Draw(graphics);
    particles->Draw(graphics);
}
