#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "game/graphic/Numbers.h"
#include "game/minigames/RandomShuffle.h"
#include "game/minigames/cards/pairs/Cards.h"

static constexpr float cShuffleFlightSeconds = 1;

static FloatPoint PickPlaceOffScreen() {
    constexpr float margin = 80;
    const float width = float(gLumoAppBase->width), height = float(gLumoAppBase->height);
    const float x = Rand(width + 2 * margin) - margin, y = Rand(height + 2 * margin) - margin;
    const FloatPoint sides[] = {{x, -margin}, {x, height + margin}, {-margin, y}, {width + margin, y}};
    return sides[RandomBelow(4)];
}

void Cards::StartShuffle() {
    if (IsShuffling()) return;
    shuffle = Shuffle::ReturningToDeck;
    Deselect();
    deck.ReturnPilesToStock();
}

void Cards::UpdateShuffle() {
    if (!IsShuffling() || !IsIdle()) return;
    if (shuffle == Shuffle::ReturningToDeck) FlyOut();
    else if (shuffle == Shuffle::FlyingOut) FlyBack();
    else EndShuffle();
}

void Cards::FlyOut() {
    shuffle = Shuffle::FlyingOut;
    for (CardGraphic* card : GetCardsInPlay())
        card->MoveTo(PickPlaceOffScreen(), cShuffleFlightSeconds, new graphic::modifiers::SinExpand);
}

void Cards::FlyBack() {
    shuffle = Shuffle::FlyingBack;
    std::vector<CardGraphic*> cards = GetCardsInPlay();
    RandomShuffle(cards);
    auto sendNextTo = [next = cards.begin()](FloatPoint place) mutable {
        (*next)->SetFaceUp(false);
        (*next)->MoveTo(place, cShuffleFlightSeconds, new graphic::modifiers::SinExpand);
        return *next++;
    };
    for (TableCardsGroup& group : groups)
        for (auto& [card, position] : group.entries) card = sendNextTo({float(position.x), float(position.y)});
    for (size_t i = 0; i < deck.stock.cards.size(); ++i) deck.stock.cards[i] = sendNextTo(deck.stock.PlaceOf(i));
}

void Cards::EndShuffle() {
    shuffle = Shuffle::None;
    for (TableCardsGroup& group : groups) group.UpdateFaceUp();
    deck.LayOutStock();
    handler.OnShuffleFinished();
}
