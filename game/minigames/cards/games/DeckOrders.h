#pragma once
#include <vector>

#include "game/minigames/cards/engine/Card.h"

namespace cards {

// How the games help luck along after shuffling. The top of a deck is the end of its list.

struct CardName {
    int suit = 0, value = 0;
    bool Names(const Card* card) const { return card->suit == suit && card->value == value; }
};

// For "2x2": low cards tend to come last, and pairs keep turning up for whoever covers the first pair each time. Cards
// that the deck lacks are passed over.
void ArrangeFor2x2(CardList& deck, const std::vector<CardName>& first, const std::vector<CardName>& last);

// For "fairway": the first card of each pile, which is the one to be found, tends to be a low one.
void ArrangeForFairway(CardList& deck, int piles);

}
