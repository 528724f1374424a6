#pragma once
#include "game/minigames/cards/engine/CardGame.h"

namespace cards {

// Cards that whirl over the screen and come down on a game's deck, where they then lie in the order they were taken.
class CardsInAir {
public:
    struct Pace {
        float shortestFlight;  // seconds
        bool doubled;          // the flights run twice as fast as their times say
    };

    CardsInAir(CardGame& game, Pace pace) : game(game), pace(pace) {}

    void Collect(Group& pile);  // from where they lie; the deck must be collected first
    bool Step(float seconds);   // true once all are back

private:
    void Launch(Card& card);
    void Land(Card& card);

    CardGame& game;
    Pace pace;
    CardList flying, collected;
    float soundTimer = 0;  // so many land at once that only some are heard
};

}
