#include "game/minigames/cards/games/MahjongSolitaire.h"

#include <algorithm>
#include <numbers>
#include <ranges>
#include <utility>

#include "game/graphic/particles/ParticlesAutoStopWrapper.h"
#include "game/ispy/SceneSound.h"
#include "game/minigames/cards/engine/Motions.h"
#include "game/minigames/cards/engine/TableReaders.h"

namespace cards {

MahjongSolitaire::MahjongSolitaire(BaseBoard& owner)
    : Solitaire(owner, {.shortestFlight = 0.5f, .doubled = true}, FlyingFinal::Plane::OverTable) {}

bool MahjongSolitaire::Load(const XmlNode& element, ispy::Level& scene, const CardList& deckCards) {
    LoadTable(element, scene, deckCards);
    layout.Load(element);
    for (Group& pile : layout.piles) table.push_back(&pile);
    XmlNode opened = element.GetChild("Opened");
    for (Group& pile : layout.openPiles) {
        table.push_back(&pile);
        PlaceHolder(opened, scene, pile.position);
        opened.Next();
    }
    disposePoint = ReadPair(element, "dispose");
    const XmlNode remove = element.GetChild("Effects").GetChild("Remove");
    if (remove.IsValid()) removeParticles = CreateAutoStopParticlesFromXml(remove);

    Require(deck.Size() > 2 * CountDealt(), element,
            "keep more cards in the deck than in the layout, or shuffling may never help");
    const auto goals = std::ranges::count_if(layout.piles, &MahjongLayout::Pile::goal);
    return Require(goals >= cFinalCards, element, "the game needs four \"Group\" that are goals") &&
           Require(!layout.openPiles.empty(), element, "the game needs an \"Opened\" pile") &&
           HasEnoughCards(element) &&
           Require(layout.CanBeDealt(), element, "a \"Group\" has no \"count\", or lies under itself");
}

// Time.

void MahjongSolitaire::Start() {
    deck.Shuffle();
    air.Collect(deck);
    state = State::InAir;
}

void MahjongSolitaire::Update(float seconds) {
    UpdateTable(seconds);
    removeEffects.Update(seconds);
    removeEffects.RemoveFinished();
    Advance(seconds);
}

void MahjongSolitaire::Advance(float seconds) {
    switch (state) {
    case State::InAir:
        if (air.Step(seconds)) StartDealing();
        return;
    case State::Dealing: return DealNextPile(seconds);
    case State::DealOpen: return DealNextOpenPile();
    case State::Check: return Check();
    case State::PairGone:
        if (!animatedCards.IsEmpty()) return;
        if (removeParticles) removeEffects.AddCopy(*removeParticles, disposePoint.x, disposePoint.y);
        state = State::Check;
        return;
    case State::Final: return AwaitFinal();
    default: return;
    }
}

void MahjongSolitaire::StartDealing() {
    if (std::exchange(reshufflePending, false)) deck.Shuffle();
    lastDealtPile = nullptr;
    state = State::Dealing;
}

void MahjongSolitaire::DealNextPile(float seconds) {
    if ((dealTimer -= seconds) > 0) return;
    dealTimer = 0.1f;
    auto* pile = NextInTurn(layout.piles, lastDealtPile, [this](const auto& other) { return layout.NeedsCard(other); });
    if (pile && !deck.IsEmpty()) {
        lastDealtPile = pile;
        DealOverTable(deck.TakeTop(), *pile, Card::Back);
    } else if (animatedCards.IsEmpty()) {
        UnlockTops();
        StartDealingOpen();
    }
}

void MahjongSolitaire::UnlockTops() {
    for (const MahjongLayout::Pile& pile : layout.piles)
        if (Card* top = pile.TopCard(); top && !pile.IsLocked()) top->Turn(Card::Face);
}

void MahjongSolitaire::StartDealingOpen() {
    openDealIndex = 0;
    state = State::DealOpen;
}

void MahjongSolitaire::DealNextOpenPile() {
    if (deck.IsEmpty() || openDealIndex == layout.openPiles.size()) state = State::Check;
    else DealOverTable(deck.TakeTop(), layout.openPiles[openDealIndex++], Card::Face);
}

void MahjongSolitaire::Check() {
    if (!animatedCards.IsEmpty()) return;
    state = NextSourcePile() ? State::Final : State::Play;
    state == State::Final ? final.Fetch() : HoverAgain();
}

void MahjongSolitaire::Draw(Lumo::Graphics& graphics) {
    deck.Draw(graphics);
    for (const Group* pile : table) pile->Draw(graphics);
    final.Draw(graphics);
    animatedCards.Draw(graphics);
    removeEffects.Draw(graphics);
}

// The final.

Group* MahjongSolitaire::NextSourcePile() {
    const auto pile = std::ranges::find_if(layout.piles, &MahjongLayout::Pile::IsFound);
    return pile == layout.piles.end() ? nullptr : &*pile;
}

bool MahjongSolitaire::IsDecided() const {
    const auto found = std::ranges::count_if(layout.piles, &MahjongLayout::Pile::IsFound);
    return state > State::DealOpen && long(final.GetCards().size()) + found >= cFinalCards;
}

void MahjongSolitaire::AwaitFinal() {
    if (final.IsHidden()) {
        UnlockTops();  // the found card may have lain on others
        state = State::Check;
    } else if (final.IsDone()) {
        ShowEventClue("cards_found");
        state = State::Finished;
    }
}

void MahjongSolitaire::OnFinalComplete() {
    for (Group* pile : table) pile->Scatter(0.1f);
    Solitaire::OnFinalComplete();
}

// Mouse.

Group* MahjongSolitaire::PileAt(int x, int y) {
    for (Group* pile : table | std::views::reverse)
        if (pile->HitTest(x, y) && pile->TopCard()->IsFaceUp()) return pile;
    return deck.HitTest(x, y) ? &deck : nullptr;
}

void MahjongSolitaire::MouseMove(int x, int y) {
    if (state != State::Play) return ShowHand(false);
    Group* candidate = PileAt(x, y);
    ShowHand(candidate || IsOnDeckPlace(x, y));
    if (candidate == hoverPile) return;
    if (hoverPile != selectedPile) highlight.Highlight(hoverPile, false);
    hoverPile = candidate;
    if (hoverPile != selectedPile) highlight.Highlight(hoverPile, true);
}

void MahjongSolitaire::MouseDown(int x, int y) {
    if (state != State::Play) return;
    Group* pile = PileAt(x, y);
    if (Group* hovered = std::exchange(hoverPile, nullptr); hovered != selectedPile)
        highlight.Highlight(hovered, false);
    if (pile == &deck) {
        Select(nullptr);
        StartDealingOpen();
    } else if (pile) ClickPile(*pile);
    else if (IsOnDeckPlace(x, y)) ClickDeckPlace();
}

void MahjongSolitaire::Select(Group* pile) {
    highlight.Highlight(std::exchange(selectedPile, pile), false);
    highlight.Highlight(pile, true);
}

void MahjongSolitaire::ClickPile(Group& pile) {
    Group* first = selectedPile;
    if (first == &pile) {
        state = State::Check;
        return Select(nullptr);
    }
    if (!first || !layout.CanPair(*first, pile)) return Select(&pile);
    Select(nullptr);
    ispy::PlaySceneSound("cards_disappear");
    Dispose(*first->TakeTop());
    Dispose(*pile.TakeTop());
    UnlockTops();
    state = State::PairGone;
}

void MahjongSolitaire::Dispose(Card& card) {
    GlideTo(card, disposePoint, {0, 0.5f});
    Fade(card, 255, 0, {0.2f, 0.5f});
    Spin(card, 0, RandomAngle() + std::numbers::pi_v<float> / 2, {0, 0.5f});
    animatedCards.Add(card);
}

void MahjongSolitaire::ClickDeckPlace() {
    Select(nullptr);
    if (!layout.HasMove(deck)) return Reshuffle();
    for (Group& pile : layout.openPiles) deck.TurnOver(pile);
    StartDealingOpen();
}

// Each pile gets as many cards as it has now.
void MahjongSolitaire::Reshuffle() {
    for (Group& pile : layout.piles) pile.count = pile.Size();
    air.Collect(deck);
    for (Group* pile : table) air.Collect(*pile);
    reshufflePending = true;
    state = State::InAir;
}

}
