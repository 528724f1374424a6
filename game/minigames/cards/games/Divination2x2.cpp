#include "game/minigames/cards/games/Divination2x2.h"

#include <algorithm>
#include <utility>

#include "game/graphic/effectors/SoundEffector.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/SceneSound.h"
#include "game/ispy/layers/Layer.h"
#include "game/ispy/objects/Object.h"
#include "game/minigames/cards/engine/Motions.h"
#include "game/minigames/cards/engine/TableReaders.h"

namespace cards {

void Divination2x2::Group2x2::AddCard(Card& card) {
    SetDimmed(false);
    Group::AddCard(card);
}

Divination2x2::Divination2x2(BaseBoard& owner) : CardGame(owner) {}

Divination2x2::~Divination2x2() = default;

std::vector<Divination2x2::Partners> Divination2x2::FindPairs(std::span<Group2x2> piles) {
    std::vector<Partners> lists;
    for (size_t i = 0; i < piles.size(); ++i) {
        Partners partners;
        for (Group& pile : piles.subspan(i))
            if (pile.TopCard()->suit == piles[i].TopCard()->suit) partners.push_back(&pile);
        if (partners.size() > 1) lists.push_back(partners);
    }
    return lists;
}

// Loading.

static std::vector<CardName> ReadCardNames(XmlNode card) {
    std::vector<CardName> names;
    for (; card.IsValid(); card.Next()) names.push_back({card.GetInt("suit"), card.GetInt("value")});
    return names;
}

bool Divination2x2::Load(const XmlNode& element, ispy::Level& scene, const CardList& deckCards) {
    LoadDeckAndEffects(element, scene, deckCards);
    XmlNode group = element.GetChild("Group");
    for (Group2x2& pile : piles) {
        if (!Require(group.IsValid(), element, "the game needs four \"Group\"")) return false;
        pile.Load(group);
        pile.finish = ReadPair(group, "finish", pile.position);
        group.Next();
    }
    firstCards = ReadCardNames(element.GetChild("Predefined").GetChild("First"));
    lastCards = ReadCardNames(element.GetChild("Predefined").GetChild("Last"));
    LoadEnd(element, scene);
    return Require(deck.Size() >= cFinalCards, element, "the deck has too few cards for this game");
}

void Divination2x2::LoadEnd(const XmlNode& element, ispy::Level& scene) {
    deckFinish = ReadPair(element.GetChild("Deck"), "finish", deck.position);
    const XmlNode final = element.GetChild("Final"), actions = element.GetChild("EndActions");
    finalHolder = PlaceHolder(final, scene, ReadPair(final, "from"));
    finalPos = ReadPair(final, "pos");
    endDelay = ispy::ReadWaitingTime(actions, "delay", 0);
    endActions = std::make_unique<ispy::Object>(scene);
    ispy::ReadActions(actions, *endActions, endActions->clickActions);
}

// Time.

void Divination2x2::Start() {
    deck.Shuffle();
    ArrangeFor2x2(deck.cards, firstCards, lastCards);
    deck.LayOut();
    state = State::Dealing;
}

void Divination2x2::Update(float seconds) {
    for (Group& pile : piles) pile.Update(seconds);
    deck.Update(seconds);
    finalPile.Update(seconds);
    switch (state) {
    case State::Dealing: return DealNextPile(seconds);
    case State::Play: return UpdatePlay(seconds);
    case State::Over:
        endActions->OnClick();
        state = State::AwaitingFinal;
        return;
    case State::AwaitingFinal: return AwaitFinal(seconds);
    case State::Final:
        if (!ArePilesIdle() || !finalPile.IsIdle() || !deck.IsIdle()) return;
        if (pairsClueShown) ShowEventClue("cards_found");
        state = State::Finished;
        return;
    default: return;
    }
}

void Divination2x2::DealNextPile(float seconds) {
    if ((dealTimer -= seconds) >= 0) return;
    dealTimer = 0.5f;
    const auto pile = std::ranges::find_if(piles, &Group::IsEmpty);
    if (pile == piles.end()) state = State::Play;
    else Deal(deck.TakeTop(), *pile, Card::Face);
}

void Divination2x2::UpdatePlay(float seconds) {
    if (highlightDelay > 0 && (highlightDelay -= seconds) <= 0)
        for (Group* pile : hoveredPartners) highlight.Highlight(pile, true);
    if (candidates.empty() && std::ranges::none_of(piles, &Group::IsAnimating)) OfferPairs();
}

std::vector<Divination2x2::Partners> Divination2x2::FindNextPairs() {
    return deck.IsEmpty() ? std::vector<Partners>() : FindPairs(piles);
}

void Divination2x2::OfferPairs() {
    candidates = FindNextPairs();
    HoverAgain();
    if (candidates.empty()) {
        state = State::Over;
        return;
    }
    if (!std::exchange(pairsClueShown, true)) ShowEventClue("have_pairs");
    DimOtherPiles();
}

void Divination2x2::DimOtherPiles() {
    for (Group& pile : piles) pile.SetDimmed(true);
    for (const Partners& partners : candidates)
        for (Group* pile : partners) pile->SetDimmed(false);
}

void Divination2x2::Draw(Lumo::Graphics& graphics) {
    deck.Draw(graphics);
    for (const Group& pile : piles) pile.Draw(graphics);
    finalPile.Draw(graphics);
}

// Mouse.

void Divination2x2::MouseMove(int x, int y) {
    if (state != State::Play) return;
    Partners found;
    hoveredPile = nullptr;
    for (const Partners& partners : candidates) {
        const auto pile = std::ranges::find_if(partners, [&](Group* partner) { return partner->HitTest(x, y); });
        if (pile == partners.end()) continue;
        hoveredPile = *pile;
        found = partners;
        break;
    }
    if (!hasPickedOne) SetHoveredPartners(found);
    ShowHand(hoveredPile);
}

void Divination2x2::SetHoveredPartners(const Partners& partners) {
    if (partners == hoveredPartners) return;
    for (Group* pile : hoveredPartners) highlight.Highlight(pile, false);
    hoveredPartners = partners;
    highlightDelay = 0.5f;
}

void Divination2x2::MouseDown(int, int) {
    if (state == State::Play && hoveredPile) Pick(*std::exchange(hoveredPile, nullptr));
}

void Divination2x2::Pick(Group& pile) {
    Partners others = hoveredPartners;
    std::erase(others, &pile);
    SetHoveredPartners({});
    Deal(deck.TakeTop(), pile, Card::Face);
    hasPickedOne = !hasPickedOne;
    candidates.clear();
    if (hasPickedOne) candidates.push_back(others);
    else lastPickMade = FindNextPairs().empty();
    DimOtherPiles();
}

// The end.

bool Divination2x2::ArePilesIdle() const { return std::ranges::all_of(piles, &Group::IsIdle); }

void Divination2x2::AwaitFinal(float seconds) {
    if (ArePilesIdle() && (endDelay -= seconds) <= 0 && deck.IsIdle()) StartFinal();
}

void Divination2x2::StartFinal() {
    const FloatPoint deckStep = SubtractPoints(deckFinish, deck.position);
    deck.MoveAllBy(deckStep, 1);
    if (deckHolder) GlideBy(*deckHolder->graphic, deckStep, {0, 1});
    if (finalHolder) GlideCornerTo(*finalHolder->graphic, finalPos, {0, 1});
    ispy::PlaySceneSound("cards_disappear");
    const float start = finalHolder ? 1.2f : 0;
    for (Group2x2& pile : piles) {
        Card& card = *finalPile.cards.emplace_back(pile.TakeTop());
        GlideCornerTo(card, pile.finish, {start, start + 1});
        AddTrail(card, start, 1);
        pile.Scatter(0.1f, start + 2);
    }
    finalPile.SetDimmed(false);
    finalPile.cards.front()->AddEffector(new graphic::SoundEffector({start + 1, start + 1.1f}, "div_card_sel"));
    state = State::Final;
}

}
