#pragma once
#include <algorithm>
#include <deque>
#include <vector>

#include "game/minigames/cards/engine/CardGame.h"
#include "game/minigames/cards/games/CardsInAir.h"
#include "game/minigames/cards/games/FlyingFinal.h"

namespace cards {

// Base of the games in which the four cards lie at the bottom of piles, and are found one by one.
class Solitaire : public CardGame {
public:
    Solitaire(BaseBoard& owner, CardsInAir::Pace pace, FlyingFinal::Plane plane);

    CardList FinalCards() const override { return final.GetCards(); }
    Rect GetDeckPlace() const;  // what can be clicked when the deck is used up

    // Called by the final.
    virtual Group* NextSourcePile() = 0;  // a pile whose only card has been found, or null
    virtual void OnFinalComplete();       // the other cards scatter
    bool CanLeave() const;

protected:
    void LoadTable(const XmlNode& element, ispy::Level& scene, const CardList& deckCards);
    long long CountDealt() const;                       // how many cards the piles take
    bool HasEnoughCards(const XmlNode& element) const;  // at least one more than that
    void UpdateTable(float seconds);
    bool IsOnDeckPlace(int x, int y) const;
    static void ScatterStock(Group& stock);

    // Dealing goes round: the first pile after `last` that wants a card, or else `last` itself. May be null.
    template <class Pile, class Wants> static Pile* NextInTurn(std::deque<Pile>& piles, const Pile* last, Wants wants) {
        auto after = std::ranges::find_if(piles, [&](const Pile& pile) { return &pile == last; });
        if (after != piles.end()) ++after;
        auto next = std::find_if(after, piles.end(), wants);
        if (next == piles.end()) next = std::ranges::find_if(piles, wants);
        return next == piles.end() ? nullptr : &*next;
    }

    std::vector<Group*> table;  // every pile but the deck, in the order of drawing
    CardsInAir air;
    FlyingFinal final;
    float dealTimer = 0;

private:
    Point cardSize;
};

}
