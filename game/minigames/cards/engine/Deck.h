#pragma once
#include "game/minigames/cards/engine/Group.h"

namespace cards {

// The pile that is dealt from. Whatever is put on it lies face down, and at rest.
class Deck : public Group {
public:
    void AddCard(Card& card) override {
        card.FinishEffectors();
        card.Lay(Card::Back);
        Group::AddCard(card);
    }
    void TurnOver(Group& pile) {  // onto this one
        while (Card* card = pile.TakeTop()) AddCard(*card);
    }
    void Shuffle() {
        constexpr int exchanges = 500;
        for (int i = 0; i < exchanges && !IsEmpty(); ++i) std::swap(cards[i % Size()], cards[RandomBelow(Size())]);
        LayOut();
    }
};

}
