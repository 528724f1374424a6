#pragma once
#include <vector>

#include "game/minigames/cards/pairs/CardGraphic.h"

// Cards on the table that may cover each other; a later one lies on top. A covered card lies face down.
class TableCardsGroup {
public:
    struct Entry {
        CardGraphic* card;
        Point position;
    };

    void Add(CardGraphic& card, Point position);
    void Remove(const CardGraphic& card);  // and turns up what it covered
    void UpdateFaceUp();

    std::vector<CardGraphic*> GetUncovered() const;  // face up, or about to be

    std::vector<Entry> entries;

private:
    bool IsCovered(size_t index) const;
};
