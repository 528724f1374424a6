#pragma once
#include <array>
#include <vector>

#include "game/minigames/cards/pairs/CardGraphic.h"

// The cards beside the table: a closed stock, and two open piles onto which it is dealt.
class DeckCards {
public:
    struct Pile {
        FloatPoint PlaceOf(size_t index) const;
        CardGraphic* TopCard() const { return cards.empty() ? nullptr : cards.back(); }

        FloatPoint origin;
        std::vector<CardGraphic*> cards{};  // the last one on top
    };

    explicit DeckCards(const XmlNode& element);

    void LayOutStock();
    void Deal();  // a card onto each pile
    void ReturnPilesToStock();
    void Remove(const CardGraphic& card);

    bool IsOnStockTop(int x, int y) const { return !IsStockEmpty() && stock.TopCard()->GetRect().Contains(x, y); }
    bool IsInDeckArea(int x, int y) const { return area.Contains(float(x), float(y)); }
    bool IsStockEmpty() const { return stock.cards.empty(); }
    bool IsOnPile(const CardGraphic& card) const;  // on top of one
    std::vector<CardGraphic*> GetCards() const;    // the stock's, then the piles'
    bool Contains(const CardGraphic* card) const;

    Pile stock;
    std::array<Pile, 2> piles;

private:
    void DealOne(Pile& pile);

    TRect<float> area;  // a click here takes the piles back once the stock is empty
};
