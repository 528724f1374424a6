#include "game/minigames/cards/games/CardsInAir.h"

#include <utility>

#include "game/minigames/cards/engine/Motions.h"

namespace cards {

static FloatPoint RandomPointInAir() { return RandomPointIn({0, 0, 1024, 500}); }

void CardsInAir::Collect(Group& pile) {
    for (Card* card : std::exchange(pile.cards, {})) {
        card->Lay(Card::Back);
        Launch(*card);
    }
}

void CardsInAir::Launch(Card& card) {
    const float start = RandomFraction() * 0.5f;
    const graphic::TimeWindow flight{start, start + pace.shortestFlight + RandomFraction()};
    GlideTo(card, RandomPointInAir(), flight);
    Spin(card, card.angle, RandomAngle(), flight);
    flying.push_back(&card);
    collected.push_back(&card);
    game.animatedCards.Add(card);
}

bool CardsInAir::Step(float seconds) {
    soundTimer -= seconds;
    for (Card* card : std::exchange(flying, {})) {
        if (pace.doubled) card->Update(seconds);
        if (card->EffectorsFinished()) Land(*card);
        else flying.push_back(card);
    }
    if (!flying.empty() || !game.deck.IsIdle()) return false;
    soundTimer = 0;
    game.deck.cards = std::exchange(collected, {});
    game.deck.LayOut();
    return true;
}

void CardsInAir::Land(Card& card) {
    const bool isHeard = soundTimer <= 0;
    if (isHeard) soundTimer = 0.1f;
    game.DealOverTable(&card, game.deck, Card::Back, isHeard);
    Spin(card, card.angle, 0, {0, 0.4f});
}

}
