#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/minigames/cards/pairs/CardGraphicsCollection.h"
#include "game/minigames/cards/pairs/CardRemoveSfx.h"
#include "game/minigames/cards/pairs/CardsHandler.h"
#include "game/minigames/cards/pairs/DealOrder.h"
#include "game/minigames/cards/pairs/DeckCards.h"
#include "game/minigames/cards/pairs/TableCardsGroup.h"

class XmlFile;

// The pairs solitaire: two open cards of one value leave the game together, unless both come from the deck. It is won
// when the table is empty. CardsShuffle.cpp holds the shuffle.
class Cards {
public:
    Cards(XmlFile& level, CardsHandler& handler);  // deals

    void Click(int x, int y);
    void StartShuffle();  // all cards fly off the screen, and come back to each other's places
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    int TableCount() const;
    bool IsTableEmpty() const { return TableCount() == 0; }
    std::vector<CardGraphic*> GetOpenTableCards() const;
    bool HasPairOnTable() const;
    bool HasNoMoves() const;  // not even after dealing
    bool HasDealt() const { return dealt; }
    bool IsShuffling() const { return shuffle != Shuffle::None; }
    bool IsIdle() const;

    const DeckCards& GetDeck() const { return deck; }
    const CardGraphic* GetSelected() const { return selected; }
    std::vector<CardGraphic*> GetCardsInPlay() const;  // the table's, then the deck's

private:
    enum class Shuffle { None, ReturningToDeck, FlyingOut, FlyingBack };

    void LoadLayout(const std::string& path, std::vector<CardGraphic*>& undealt);

    CardGraphic* CardSeenAt(int x, int y) const;
    bool IsOpen(const CardGraphic& card) const;
    bool IsPair(const CardGraphic& first, const CardGraphic& second) const;
    void Pick(CardGraphic& card);
    void Deselect();
    void Remove(CardGraphic& card);

    void UpdateShuffle();
    void FlyOut();
    void FlyBack();
    void EndShuffle();

    CardsHandler& handler;
    cards_cf_trick::CardGraphicsCollection collection;
    std::vector<TableCardsGroup> groups;
    DeckCards deck;
    CardGraphic* selected = nullptr;
    bool dealt = false;
    Shuffle shuffle = Shuffle::None;
    std::unique_ptr<ParticlesWrapper> removalTrail;
    std::vector<CardRemoveSfx> removals;
};
