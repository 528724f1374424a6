#include "game/minigames/cards/pairs/Cards.h"

#include <algorithm>
#include <set>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/ispy/SceneSound.h"

static DealKind ReadDealKind(XmlFile& level) {
    return level.HasChild("loss") ? DealKind::Loss : level.HasChild("win") ? DealKind::Win : DealKind::Free;
}

Cards::Cards(XmlFile& level, CardsHandler& handler)
    : handler(handler),
      collection(level.GetChild("Cards")),
      deck(level.GetChild("DeckCards")),
      removalTrail(CreateParticlesFromXml(level.GetChild("RemovedSfxParticles"), "path")) {
    std::vector<CardGraphic*> undealt;
    for (const auto [value, suit] : MakeDealOrder(ReadDealKind(level)))
        if (CardGraphic* card = collection.Find(value, suit)) undealt.push_back(card);
    LoadLayout(level.GetChild("CardsOnTable").GetString("path"), undealt);
    deck.stock.cards = undealt;
    deck.LayOutStock();
}

void Cards::LoadLayout(const std::string& path, std::vector<CardGraphic*>& undealt) {
    XmlFile layout(path);
    for (XmlNode element = layout.GetChild("Group"); element.IsValid(); element.Next()) {
        TableCardsGroup& group = groups.emplace_back();
        XmlNode place = element.GetChild("Card");
        for (; place.IsValid() && !undealt.empty(); place.Next()) {
            group.Add(*undealt.front(), ReadXmlIntPair(place, "x", "y"));
            undealt.erase(undealt.begin());
        }
        group.UpdateFaceUp();
        if (place.IsValid()) return TellProblem(place, "the deck has no card left for this place");
    }
}

// What lies where.

int Cards::TableCount() const {
    size_t count = 0;
    for (const TableCardsGroup& group : groups) count += group.entries.size();
    return int(count);
}

std::vector<CardGraphic*> Cards::GetOpenTableCards() const {
    std::vector<CardGraphic*> open;
    for (const TableCardsGroup& group : groups) std::ranges::copy(group.GetUncovered(), std::back_inserter(open));
    return open;
}

std::vector<CardGraphic*> Cards::GetCardsInPlay() const {
    std::vector<CardGraphic*> cards;
    for (const TableCardsGroup& group : groups)
        for (const TableCardsGroup::Entry& entry : group.entries) cards.push_back(entry.card);
    std::ranges::copy(deck.GetCards(), std::back_inserter(cards));
    return cards;
}

// The topmost one, in the order of drawing.
CardGraphic* Cards::CardSeenAt(int x, int y) const {
    const auto liesThere = [&](const CardGraphic* card) { return card->GetRect().Contains(x, y); };
    if (selected && liesThere(selected)) return selected;
    const std::vector<CardGraphic*> cards = GetCardsInPlay();
    const auto top = std::find_if(cards.rbegin(), cards.rend(), liesThere);
    return top == cards.rend() ? nullptr : *top;
}

bool Cards::IsOpen(const CardGraphic& card) const {
    return deck.Contains(&card) ? deck.IsOnPile(card) : card.IsFaceUp();
}

bool Cards::IsIdle() const { return std::ranges::all_of(GetCardsInPlay(), &CardGraphic::IsIdle); }

// Rules.

bool Cards::IsPair(const CardGraphic& first, const CardGraphic& second) const {
    return &first != &second && first.GetValue() == second.GetValue() &&
           !(deck.Contains(&first) && deck.Contains(&second));
}

bool Cards::HasPairOnTable() const {
    std::set<int> values;
    for (const CardGraphic* card : GetOpenTableCards())
        if (!values.insert(card->GetValue()).second) return true;
    return false;
}

bool Cards::HasNoMoves() const {
    if (IsTableEmpty() || HasPairOnTable()) return false;
    const std::vector<CardGraphic*> open = GetOpenTableCards(), inDeck = deck.GetCards();
    return std::ranges::find_first_of(open, inDeck, {}, &CardGraphic::GetValue, &CardGraphic::GetValue) == open.end();
}

// Moves.

void Cards::Click(int x, int y) {
    if (IsShuffling()) return;
    CardGraphic* card = CardSeenAt(x, y);
    // A card that is just leaving the stock keeps nobody from dealing on.
    const bool hidesDeck = card && card->IsIdle() && card != deck.stock.TopCard();
    const bool deals = !hidesDeck && deck.IsOnStockTop(x, y);
    const bool takesBack = !hidesDeck && deck.IsStockEmpty() && deck.IsInDeckArea(x, y);
    if (!deals && !takesBack) {
        if (card && IsOpen(*card)) Pick(*card);
        return;
    }
    if (deck.Contains(selected)) Deselect();  // it is about to be covered
    if (!deck.GetCards().empty()) ispy::PlaySceneSound("card_flop");
    deals ? deck.Deal() : deck.ReturnPilesToStock();
    dealt |= deals;
}

void Cards::Pick(CardGraphic& card) {
    if (!selected) {
        selected = &card;
        card.SetSelected(true);
    } else if (IsPair(card, *selected)) {
        handler.OnPairRemoved(card, *selected);
        Remove(card);
        Remove(*std::exchange(selected, nullptr));
    } else {
        Deselect();
    }
}

void Cards::Deselect() {
    if (selected) std::exchange(selected, nullptr)->SetSelected(false);
}

void Cards::Remove(CardGraphic& card) {
    removals.emplace_back(card, *removalTrail);
    for (TableCardsGroup& group : groups) group.Remove(card);
    deck.Remove(card);
}

// Time and drawing.

void Cards::Update(float seconds) {
    UpdateShuffle();
    for (CardRemoveSfx& removal : removals) removal.Update(seconds);
    std::erase_if(removals, [](const CardRemoveSfx& removal) { return removal.IsOver(); });
    collection.Update(seconds);
}

void Cards::Draw(Lumo::Graphics& graphics) const {
    for (const CardGraphic* card : GetCardsInPlay())
        if (card != selected) card->Draw(graphics);
    if (selected) selected->Draw(graphics);
    for (const CardRemoveSfx& removal : removals) removal.Draw(graphics);
}
