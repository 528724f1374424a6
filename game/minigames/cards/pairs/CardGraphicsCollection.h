#pragma once
#include <memory>
#include <vector>

#include "game/minigames/cards/pairs/CardGraphic.h"

namespace cards_cf_trick {

// All cards of a board, suit after suit. Table and deck only point at them.
class CardGraphicsCollection {
public:
    static constexpr int cCardsPerSuit = 13, cSuits = 4;

    explicit CardGraphicsCollection(const XmlNode& element);

    CardGraphic* Find(int value, int suit) const;  // null when the file lacks it or its pictures
    void Update(float seconds);

private:
    std::vector<std::unique_ptr<CardGraphic>> cards;
};

}
