#include "game/minigames/cards/engine/Group.h"

#include <algorithm>
#include <numbers>
#include <ranges>

#include "game/minigames/cards/engine/Motions.h"
#include "game/minigames/cards/engine/TableReaders.h"

namespace cards {

void Group::Load(const XmlNode& element) {
    position = ReadPair(element, "position");
    offset = ReadPair(element, "offset");
    threshold = ReadPair(element, "threshold", threshold);
    count = std::clamp(element.GetInt("count"), 0, cMostCards);
}

// Its cards.

Card* Group::TakeTop() {
    Card* top = TopCard();
    if (top) cards.pop_back();
    return top;
}

FloatPoint Group::GetFirstHome(const Card& card) const {
    return AddPoints(position, {float(card.GetWidth() / 2), float(card.GetHeight() / 2)});
}

void Group::AddCard(Card& card) {
    card.SetHome(IsEmpty() ? GetFirstHome(card) : AddPoints(TopCard()->GetHome(), offset));
    cards.push_back(&card);
}

void Group::LayOut() {
    for (Card* card : std::exchange(cards, {})) Group::AddCard(*card);
}

// The whole pile.

void Group::MoveAllBy(FloatPoint step, float duration, float stagger, float start) {
    for (Card* card : cards | std::views::reverse) {
        card->FinishEffectors();
        GlideBy(*card, step, {start, start + duration});
        start += stagger;
    }
}

void Group::Scatter(float stagger, float start) {
    for (Card* card : cards | std::views::reverse) {
        const graphic::TimeWindow window{start, start + 0.5f};
        card->FinishEffectors();
        GlideTo(*card, RandomPointIn({0, 0, 1024, 400}), window);
        Fade(*card, card->color.alpha, 0, window);
        Spin(*card, card->angle, card->angle + RandomAngle() - std::numbers::pi_v<float>, window);
        start += stagger;
    }
}

void Group::SetDimmed(bool dimmed) {
    for (Card* card : cards) card->SetColor(dimmed ? Color(200, 200, 200, 255) : Color::White);
}

bool Group::HitTest(int x, int y) const {
    return std::ranges::any_of(cards, [&](const Card* card) { return card->HitTest(x, y); });
}

bool Group::IsAnimating() const { return std::ranges::any_of(cards, &Card::IsAnimating); }

bool Group::IsIdle() const {
    return !IsAnimating() && std::ranges::all_of(cards, [](const Card* card) { return card->effects.IsEmpty(); });
}

// Time and drawing.

void Group::Update(float seconds) {
    for (Card* card : cards)
        if (!card->animated) card->Update(seconds);
}

void Group::Draw(Lumo::Graphics& graphics) const {
    for (Card* card : GetVisibleCards()) card->Draw(graphics);
}

CardList Group::GetVisibleCards() const {
    CardList visible;
    FloatPoint above{-100, -100};
    for (Card* card : cards | std::views::reverse) {
        const FloatPoint apart = SubtractPoints(card->GetPosition(), above);
        if (card->animated || (AbsF(apart.x) < threshold.x && AbsF(apart.y) < threshold.y)) continue;
        visible.push_back(card);
        above = card->GetPosition();
    }
    std::ranges::reverse(visible);
    return visible;
}

}
