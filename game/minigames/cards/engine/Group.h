#pragma once
#include "framework/app/xml/XmlNode.h"
#include "game/minigames/cards/engine/Card.h"

namespace cards {

// A pile: cards that lie one step apart, the bottom one first.
class Group {
public:
    static constexpr int cMostCards = 520;  // in a whole game

    virtual ~Group() = default;
    void Load(const XmlNode& element);

    // Its cards. An empty pile returns null.
    bool IsEmpty() const { return cards.empty(); }
    int Size() const { return int(cards.size()); }
    bool IsFull() const { return Size() >= count; }
    Card* TopCard() const { return IsEmpty() ? nullptr : cards.back(); }
    Card* TakeTop();
    virtual void AddCard(Card& card);
    void LayOut();

    // The whole pile. The top card sets out first, and each one below it `stagger` seconds later.
    void MoveAllBy(FloatPoint step, float duration, float stagger = 0, float start = 0);
    void Scatter(float stagger, float start = 0);  // they fade on their way up the screen
    void SetDimmed(bool dimmed);

    bool HitTest(int x, int y) const;
    bool IsAnimating() const;
    bool IsIdle() const;  // and no particles are left

    virtual void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;
    CardList GetVisibleCards() const;

    FloatPoint position;         // the bottom card's top left corner
    FloatPoint offset;           // from each card to the next
    FloatPoint threshold{1, 1};  // a card that lies closer than this under another is not drawn
    int count = 0;               // how many cards are dealt to it
    CardList cards;

private:
    FloatPoint GetFirstHome(const Card& card) const;
};

}
