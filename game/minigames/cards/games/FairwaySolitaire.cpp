#include "game/minigames/cards/games/FairwaySolitaire.h"

#include <algorithm>
#include <utility>

#include "game/graphic/GameCursor.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/text/ScaledImageText.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/SceneSound.h"
#include "game/minigames/cards/engine/TableReaders.h"
#include "game/minigames/cards/games/DeckOrders.h"
#include "game/shell/BaseApp.h"

namespace cards {

FairwaySolitaire::FairwaySolitaire(BaseBoard& owner)
    : Solitaire(owner, {.shortestFlight = 0.2f, .doubled = false}, FlyingFinal::Plane::InScene) {}

// The rules.

bool FairwaySolitaire::AreAdjacent(int value, int other) {
    constexpr int two = 2, ace = 14;
    const auto [low, high] = std::minmax(value, other);
    return (low < high && low + 1 == high) || (low == two && high == ace);
}

bool FairwaySolitaire::CanPlay(const Group& pile, const Group& waste) {
    return pile.Size() > 1 && !waste.IsEmpty() && AreAdjacent(pile.TopCard()->value, waste.TopCard()->value);
}

// Loading.

bool FairwaySolitaire::Load(const XmlNode& element, ispy::Level& scene, const CardList& deckCards) {
    LoadTable(element, scene, deckCards);
    waste.position = ReadPair(element.GetChild("Deck"), "opened");
    waste.offset = deck.offset;
    waste.threshold = deck.threshold;
    table.push_back(&waste);
    for (XmlNode group = element.GetChild("Group"); group.IsValid(); group.Next())
        table.emplace_back(&tablePiles.emplace_back())->Load(group);
    hintTime = ispy::ReadFloat(element, "hint_time", hintTime);
    hoverDelayTime = element.GetFloat("hl_delay");
    LoadWrongText(element.GetChild("WrongClick"));
    const auto goals = std::ranges::count_if(tablePiles, [](const Group& pile) { return pile.count > 1; });
    return Require(goals >= cFinalCards, element, "the game needs four \"Group\" of two cards or more") &&
           HasEnoughCards(element);
}

void FairwaySolitaire::LoadWrongText(const XmlNode& element) {
    wrongText = new graphic::ScaledImageText(gBaseApp->LoadCachedFont(element.GetString("font")));
    wrongText->SetColor(ReadColorAttribute(element, "color"));
    wrongText->SetText(gBaseApp->TextTable->Get("FAIRWAY_WRONG_CLICK"));
}

// Time.

void FairwaySolitaire::Start() {
    deck.Shuffle();
    ArrangeForFairway(deck.cards, int(tablePiles.size()));
    deck.LayOut();
    air.Collect(deck);
    state = State::Intro;
}

void FairwaySolitaire::Update(float seconds) {
    UpdateTable(seconds);
    for (const auto& message : wrongMessages) message->Update(seconds);
    std::erase_if(wrongMessages, [](const auto& message) { return message->EffectorsFinished(); });
    Advance(seconds);
}

void FairwaySolitaire::Advance(float seconds) {
    const bool hasLanded = animatedCards.IsEmpty();
    switch (state) {
    case State::Intro:
        if (air.Step(seconds)) state = State::Dealing;
        return;
    case State::Dealing: return DealNextPile(seconds);
    case State::WaitStart:
        if ((dealTimer -= seconds) >= 0 || !hasLanded) return;
        ResumePlay();
        return ShowEventClue("start_tutorial");
    case State::Play: return UpdateHighlights(seconds);
    case State::Moving:
        if (hasLanded) ResumePlay();
        return;
    case State::Recycling:
        if (!hasLanded) return;
        state = State::Moving;
        return DealOverTable(deck.TakeTop(), waste, Card::Face);
    case State::LastCard:
        if (!hasLanded) return;
        state = State::Final;
        return final.Fetch();
    case State::Final: return AwaitFinal();
    default: return;
    }
}

void FairwaySolitaire::DealNextPile(float seconds) {
    if ((dealTimer -= seconds) >= 0) return;
    Group* pile = NextInTurn(tablePiles, lastDealtPile, [](const Group& other) { return !other.IsFull(); });
    Card* card = deck.TakeTop();
    if (!pile || !card) {
        dealTimer = 2;
        state = State::WaitStart;
        return DealOverTable(card, waste, Card::Face);
    }
    DealOverTable(card, *pile, pile->Size() + 1 == pile->count ? Card::Face : Card::Back, deck.Size() % 2 == 0);
    lastDealtPile = pile;
    dealTimer = 0.1f;
}

void FairwaySolitaire::ResumePlay() {
    state = State::Play;
    hintCountdown = hintTime;
    HoverAgain();
}

void FairwaySolitaire::AwaitFinal() {
    if (final.IsHidden()) return ResumePlay();
    if (!final.IsDone() || !wrongMessages.empty()) return;
    ShowEventClue("cards_found");
    state = State::Finished;
}

void FairwaySolitaire::OnFinalComplete() {
    for (Group& pile : tablePiles) pile.Scatter(0.1f);
    ScatterStock(waste);
    Solitaire::OnFinalComplete();
}

void FairwaySolitaire::Draw(Lumo::Graphics& graphics) {
    final.Draw(graphics);
    if (state != State::Recycling) deck.Draw(graphics);
    for (const Group* pile : table) pile->Draw(graphics);
    animatedCards.Draw(graphics);
    for (const auto& message : wrongMessages) message->Draw(graphics);
}

// Highlights.

void FairwaySolitaire::UpdateHighlights(float seconds) {
    if (hintCountdown > 0 && (hintCountdown -= seconds) <= 0) ShowHints();
    if (moveTarget && hoverDelay >= 0 && (hoverDelay -= seconds) < 0) highlight.Highlight(moveTarget, true);
}

void FairwaySolitaire::ShowHints() {
    RemoveHints();
    for (Group& pile : tablePiles)
        if (CanPlay(pile, waste)) hintedPiles.push_back(&pile);
    if (hintedPiles.empty()) hintedPiles.push_back(&deck);
    for (Group* pile : hintedPiles) highlight.Highlight(pile, true);
}

void FairwaySolitaire::RemoveHints() {
    for (Group* pile : std::exchange(hintedPiles, {})) highlight.Highlight(pile, false);
}

// Mouse.

void FairwaySolitaire::MouseMove(int x, int y) {
    if (!TakesClicks()) return ShowHand(false);
    Group* candidate = nullptr;
    bool isHand = moveTarget || (deck.IsEmpty() && IsOnDeckPlace(x, y));
    for (Group& pile : tablePiles) {
        if (pile.Size() < 2 || !pile.HitTest(x, y)) continue;
        isHand = true;
        if (CanPlay(pile, waste)) candidate = &pile;
    }
    if (!candidate && deck.HitTest(x, y)) candidate = &deck;
    SetMoveTarget(candidate);
    ShowHand(isHand || candidate);
}

void FairwaySolitaire::SetMoveTarget(Group* pile) {
    if (pile == moveTarget) return;
    if (pile) RemoveHints();
    highlight.Highlight(std::exchange(moveTarget, pile), false);
    hoverDelay = hoverDelayTime;
}

void FairwaySolitaire::MouseDown(int x, int y) {
    if (!TakesClicks()) return;
    if (state == State::Moving) MouseMove(x, y);
    if (moveTarget) return PlayCard(*moveTarget);
    for (const Group& pile : tablePiles)
        if (pile.HitTest(x, y)) RefuseClick(x, y);
    if (deck.IsEmpty() && IsOnDeckPlace(x, y)) Recycle();
}

void FairwaySolitaire::PlayCard(Group& pile) {
    gBaseApp->SetCursor(CursorPressed);
    RemoveHints();
    SetMoveTarget(nullptr);
    DealOverTable(pile.TakeTop(), waste, Card::Face);
    state = State::Moving;
    if (&pile == &deck) return;
    pile.TopCard()->Turn(Card::Face);
    if (pile.Size() > 1) return;
    lastCardPile = &pile;
    state = State::LastCard;
}

void FairwaySolitaire::RefuseClick(int x, int y) {
    ispy::PlaySceneSound("div_card_wrong");
    wrongMessages.push_back(new WrongMessage(wrongText, x, y));
}

void FairwaySolitaire::Recycle() {
    gBaseApp->SetCursor(CursorPressed);
    RemoveHints();
    DealOverTable(waste.TakeTop(), deck, Card::Back);
    deck.TurnOver(waste);
    state = State::Recycling;
}

}
