#include "game/minigames/cards/games/Solitaire.h"

#include "game/ispy/layers/Layer.h"
#include "game/minigames/cards/engine/TableReaders.h"

namespace cards {

Solitaire::Solitaire(BaseBoard& owner, CardsInAir::Pace pace, FlyingFinal::Plane plane)
    : CardGame(owner), air(*this, pace), final(*this, plane) {}

void Solitaire::LoadTable(const XmlNode& element, ispy::Level& scene, const CardList& deckCards) {
    LoadDeckAndEffects(element, scene, deckCards);
    final.Load(element.GetChild("Final"), scene);
    if (const Card* card = deck.TopCard()) cardSize = {card->GetWidth(), card->GetHeight()};
}

long long Solitaire::CountDealt() const {
    long long dealt = 0;
    for (const Group* pile : table) dealt += pile->count;
    return dealt;
}

bool Solitaire::HasEnoughCards(const XmlNode& element) const {
    return Require(deck.Size() > CountDealt(), element, "the deck has too few cards for this layout");
}

void Solitaire::UpdateTable(float seconds) {
    deck.Update(seconds);
    for (Group* pile : table) pile->Update(seconds);
    animatedCards.Update(seconds);
    final.Step(seconds);
}

Rect Solitaire::GetDeckPlace() const {
    if (deckHolder) return deckHolder->graphic->GetRect();
    return {TruncateToInt(deck.position.x), TruncateToInt(deck.position.y), cardSize.x, cardSize.y};
}

bool Solitaire::IsOnDeckPlace(int x, int y) const {
    return deckHolder ? deckHolder->HitTest(x, y) : GetDeckPlace().Contains(x, y);
}

void Solitaire::ScatterStock(Group& stock) { stock.Scatter(stock.Size() < 16 ? 0.1f : 0.01f); }

void Solitaire::OnFinalComplete() { ScatterStock(deck); }

bool Solitaire::CanLeave() const { return deck.IsIdle() && std::ranges::all_of(table, &Group::IsIdle); }

}
