#pragma once
#include <array>
#include <memory>
#include <span>
#include <vector>

#include "game/minigames/cards/engine/CardGame.h"
#include "game/minigames/cards/games/DeckOrders.h"

namespace ispy {
class Object;
}

namespace cards {

// Four piles: the player picks two that show the same suit, and both are covered from the deck, until no two match. The
// four cards then on top are the divination.
class Divination2x2 : public CardGame {
public:
    struct Group2x2 : Group {
        void AddCard(Card& card) override;
        FloatPoint finish;  // where its last card goes
    };
    using Partners = std::vector<Group*>;
    enum class State { Loaded, Dealing, Play, Over, AwaitingFinal, Final, Finished };

    explicit Divination2x2(BaseBoard& owner);
    ~Divination2x2() override;

    bool Load(const XmlNode& element, ispy::Level& scene, const CardList& deckCards) override;
    void Start() override;
    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    void MouseMove(int x, int y) override;
    void MouseDown(int x, int y) override;
    bool IsDecided() const override { return lastPickMade || state >= State::Over; }
    bool IsFinished() const override { return state == State::Finished; }
    CardList FinalCards() const override { return finalPile.cards; }

    // The rule: each pile with the later ones of its suit, where there are any. No pile may be empty.
    static std::vector<Partners> FindPairs(std::span<Group2x2> piles);

    State GetState() const { return state; }
    const std::vector<Partners>& GetCandidates() const { return candidates; }  // none while the cards are flying

    std::array<Group2x2, cFinalCards> piles;

private:
    void LoadEnd(const XmlNode& element, ispy::Level& scene);
    void DealNextPile(float seconds);
    void UpdatePlay(float seconds);
    std::vector<Partners> FindNextPairs();  // none once the deck is used up
    void OfferPairs();
    void Pick(Group& pile);
    void SetHoveredPartners(const Partners& partners);
    void DimOtherPiles();
    void AwaitFinal(float seconds);
    void StartFinal();
    bool ArePilesIdle() const;

    State state = State::Loaded;
    float dealTimer = 0;
    std::vector<CardName> firstCards, lastCards;

    std::vector<Partners> candidates;
    bool hasPickedOne = false, lastPickMade = false;
    Group* hoveredPile = nullptr;
    Partners hoveredPartners;
    float highlightDelay = 0;  // seconds until they are highlighted
    bool pairsClueShown = false;

    std::unique_ptr<ispy::Object> endActions;
    float endDelay = 0;
    FloatPoint deckFinish, finalPos;
    ispy::Layer* finalHolder = nullptr;
    Group finalPile;
};

}
