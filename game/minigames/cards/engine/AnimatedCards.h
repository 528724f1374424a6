#pragma once
#include <utility>

#include "game/minigames/cards/engine/Card.h"

namespace cards {

// The cards that fly above all piles, each until it has come to rest. They may belong to a pile already.
class AnimatedCards {
public:
    void Add(Card& card) {
        if (!std::exchange(card.animated, true)) cards.push_back(&card);
    }
    bool IsEmpty() const { return cards.empty(); }

    void Update(float seconds) {
        for (Card* card : cards) {
            card->Update(seconds);
            card->animated = card->IsAnimating();
        }
        std::erase_if(cards, [](const Card* card) { return !card->animated; });
    }
    void Draw(Lumo::Graphics& graphics) const {
        for (Card* card : cards) card->Draw(graphics);
    }

private:
    CardList cards;
};

}
