#include "game/minigames/cards/games/DeckOrders.h"

#include <algorithm>
#include <array>
#include <optional>
#include <ranges>

#include "game/minigames/RandomShuffle.h"

namespace cards {

namespace {

constexpr int cHighValue = 10;

using Tops = std::array<size_t, 4>;  // the four piles' top cards, as positions in the order of dealing

void RaiseHighCards(CardList& deck) {
    int exchangesLeft = 12;
    for (auto card = deck.begin(); card != deck.end() && exchangesLeft > 0; ++card) {
        if ((*card)->value < cHighValue) continue;
        const auto low = std::find_if(
            card + 1, deck.end(), [](const Card* other) { return other->value < cHighValue && RandomBelow(4) < 2; });
        if (low == deck.end()) continue;
        std::iter_swap(card, low);
        --exchangesLeft;
    }
}

CardList::iterator FindNamed(CardList& cards, const CardName& name) {
    return std::ranges::find_if(cards, [&](const Card* card) { return name.Names(card); });
}

void PutOnTop(CardList& deck, const std::vector<CardName>& names) {
    CardList taken;
    for (const CardName& name : names) {
        const auto card = FindNamed(deck, name);
        if (card == deck.end()) continue;
        taken.push_back(*card);
        deck.erase(card);
    }
    deck.insert(deck.end(), taken.rbegin(), taken.rend());
}

std::optional<std::pair<int, int>> FindFirstPair(const CardList& order, const Tops& tops) {
    for (int i = 0; i < 4; ++i)
        for (int k = i + 1; k < 4; ++k)
            if (order[tops[i]]->suit == order[tops[k]]->suit) return std::pair(i, k);
    return std::nullopt;
}

// Exchanges a top card with one that is still to come. The first ones, if asked for, stay as long as there is another.
bool MakePair(CardList& order, const Tops& tops, size_t next, size_t askedFor) {
    int kept = RandomBelow(4), changed = (kept + 1 + RandomBelow(3)) % 4;
    if (tops[changed] < askedFor) changed = int(std::ranges::max_element(tops) - tops.begin());
    if (kept == changed) kept = (changed + 1) % 4;
    const int suit = order[tops[kept]]->suit;
    const auto partner =
        std::find_if(order.begin() + next, order.end(), [&](Card* card) { return card->suit == suit; });
    if (partner == order.end()) return false;
    std::swap(*partner, order[tops[changed]]);
    return true;
}

// Plays the game through, and returns the tops that it ends with.
Tops PlanPairs(CardList& order, size_t askedFor) {
    Tops tops{0, 1, 2, 3};
    for (size_t next = tops.size(); next + 2 <= order.size();) {
        if (const auto pair = FindFirstPair(order, tops)) {
            tops[pair->first] = next++;
            tops[pair->second] = next++;
        } else if (!MakePair(order, tops, next, askedFor)) break;
    }
    return tops;
}

// False when putting the last cards in their places has upset the pairs.
bool PlanGame(CardList& deck, const std::vector<CardName>& first, const std::vector<CardName>& last) {
    RaiseHighCards(deck);
    PutOnTop(deck, first);
    if (deck.size() < Tops().size()) return true;
    CardList order(deck.rbegin(), deck.rend());
    const Tops tops = PlanPairs(order, first.size());
    for (size_t i = 0; i < std::min(tops.size(), last.size()); ++i)
        if (const auto card = FindNamed(order, last[i]); card != order.end()) std::swap(*card, order[tops[i]]);
    deck.assign(order.rbegin(), order.rend());
    return PlanPairs(order, first.size()) == tops && std::ranges::equal(order, deck | std::views::reverse);
}

}

void ArrangeFor2x2(CardList& deck, const std::vector<CardName>& first, const std::vector<CardName>& last) {
    constexpr int mostPlans = 300;  // some cards can never remain together
    for (int plans = 1; !PlanGame(deck, first, last) && plans < mostPlans; ++plans) RandomShuffle(deck);
}

void ArrangeForFairway(CardList& deck, int piles) {
    for (auto slot = deck.rbegin(); slot != deck.rend() && piles-- > 0; ++slot) {
        if ((*slot)->value <= cHighValue) continue;
        for (auto below = slot + 1; below != deck.rend(); ++below)
            if ((*below)->value < cHighValue && RandomBelow(10) > 5) std::iter_swap(slot, below);
    }
}

}
