#pragma once
#include <memory>
#include <string>

#include "game/minigames/cards/engine/AnimatedCards.h"
#include "game/minigames/cards/engine/Deck.h"
#include "game/minigames/cards/engine/GroupHighlightEffect.h"

class BaseBoard;
namespace ispy {
class Layer;
class Level;
}

namespace cards {

// What the divination board asks of a game, and what all games share. By itself it is a game that is over at once.
class CardGame {
public:
    static constexpr int cFinalCards = 4;  // as many as a divination interprets

    explicit CardGame(BaseBoard& owner) : owner(owner) {}
    CardGame(const CardGame&) = delete;
    CardGame& operator=(const CardGame&) = delete;
    virtual ~CardGame() = default;

    // In the order of the board's calls. Load reports why a game could not be played to its end, and returns false.
    virtual bool Load(const XmlNode& /*element*/, ispy::Level& /*scene*/, const CardList& /*deckCards*/) {
        return true;
    }
    virtual void Start() {}
    virtual void Update(float /*seconds*/) {}
    virtual void Draw(Lumo::Graphics&) {}
    virtual void MouseMove(int /*x*/, int /*y*/) {}
    virtual void MouseDown(int /*x*/, int /*y*/) {}
    virtual bool IsDecided() const { return IsFinished(); }  // the last of the cards to be found is on its way
    virtual bool IsFinished() const { return true; }
    virtual CardList FinalCards() const { return {}; }

    // The card belongs to the pile at once, and arrives there half a second later. A null card is ignored.
    void Deal(Card* card, Group& pile, Card::Side side, bool withSound = true);
    void DealOverTable(Card* card, Group& pile, Card::Side side, bool withSound = true);  // above the other piles

    void ShowEventClue(const std::string& name);

    Deck deck;
    AnimatedCards animatedCards;

protected:
    void LoadDeckAndEffects(const XmlNode& element, ispy::Level& scene, const CardList& deckCards);
    void AddTrail(Card& card, float delay, float seconds) const;
    void HoverAgain();  // for when the cards have changed under a pointer that has not moved
    static void ShowHand(bool hand);

    ispy::Layer* deckHolder = nullptr;
    GroupHighlightEffect highlight;

private:
    BaseBoard& owner;
    std::unique_ptr<ParticlesWrapper> dealParticles;
};

}
