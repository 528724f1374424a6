#include "game/minigames/cards/pairs/DeckCards.h"

#include <algorithm>

#include "game/graphic/XmlReaders.h"

FloatPoint DeckCards::Pile::PlaceOf(size_t index) const {
    const float step = float(index / 4);
    return {origin.x + 4 * step, origin.y + 2 * step};
}

DeckCards::DeckCards(const XmlNode& element)
    : stock{ReadXmlFloatPair(element, "deck_x", "deck_y")},
      piles{Pile{ReadXmlFloatPair(element, "visx1", "visy1")}, Pile{ReadXmlFloatPair(element, "visx2", "visy2")}} {
    const FloatPoint size = ReadXmlFloatPair(element, "deck_width", "deck_height");
    area = {stock.origin.x - size.x / 2, stock.origin.y - size.y / 2, size.x, size.y};
}

void DeckCards::LayOutStock() {
    for (size_t i = 0; i < stock.cards.size(); ++i) {
        CardGraphic& card = *stock.cards[i];
        card.FinishAnimations();
        card.SetFaceUp(false);
        card.SetPosition(stock.PlaceOf(i));
    }
}

void DeckCards::Deal() {
    for (Pile& pile : piles) DealOne(pile);
}

void DeckCards::DealOne(Pile& pile) {
    if (IsStockEmpty()) return;
    if (!pile.cards.empty()) pile.cards.back()->FinishAnimations();
    CardGraphic* card = stock.cards.back();
    stock.cards.pop_back();
    card->MoveTo(pile.PlaceOf(pile.cards.size()), 0.3f, new graphic::modifiers::SinDiminish);
    card->TurnTo(true);
    pile.cards.push_back(card);
}

void DeckCards::ReturnPilesToStock() {
    for (Pile& pile : piles) {
        stock.cards.insert(stock.cards.end(), pile.cards.rbegin(), pile.cards.rend());
        pile.cards.clear();
    }
    LayOutStock();
}

void DeckCards::Remove(const CardGraphic& card) {
    for (Pile& pile : piles) std::erase(pile.cards, &card);
}

bool DeckCards::IsOnPile(const CardGraphic& card) const {
    return std::ranges::any_of(piles, [&](const Pile& pile) { return pile.TopCard() == &card; });
}

std::vector<CardGraphic*> DeckCards::GetCards() const {
    std::vector<CardGraphic*> cards = stock.cards;
    for (const Pile& pile : piles) cards.insert(cards.end(), pile.cards.begin(), pile.cards.end());
    return cards;
}

bool DeckCards::Contains(const CardGraphic* card) const { return std::ranges::count(GetCards(), card) > 0; }
