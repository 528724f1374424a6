#include "game/minigames/cards/pairs/DealOrder.h"

#include <set>
#include <span>

#include "game/minigames/RandomShuffle.h"
#include "game/minigames/cards/pairs/CardGraphicsCollection.h"

static std::vector<CardIdentity> ListSuits(std::initializer_list<int> suits) {
    std::vector<CardIdentity> cards;
    for (int value = 0; value < cards_cf_trick::CardGraphicsCollection::cCardsPerSuit; ++value)
        for (int suit : suits) cards.push_back({value, suit});
    return cards;
}

static bool AreGroupsWithoutTwins(const std::vector<CardIdentity>& order) {
    auto card = order.begin();
    for (int groupSize : {4, 4, 4, 4, 4, 4, 7}) {
        std::set<int> values;
        for (int i = 0; i < groupSize; ++i)
            if (!values.insert((card++)->value).second) return false;
    }
    return true;
}

static std::vector<CardIdentity> ShuffleHalves() {
    std::vector<CardIdentity> order = ListSuits({0, 1}), second = ListSuits({2, 3});
    RandomShuffle(order);
    RandomShuffle(second);
    order.insert(order.end(), second.begin(), second.end());
    return order;
}

std::vector<CardIdentity> MakeDealOrder(DealKind kind) {
    constexpr int mostTries = 1000;
    if (kind == DealKind::Win) {
        std::vector<CardIdentity> order = ShuffleHalves();
        for (int tries = 1; tries < mostTries && !AreGroupsWithoutTwins(order); ++tries) order = ShuffleHalves();
        return order;
    }
    std::vector<CardIdentity> order = ListSuits({0, 1, 2, 3});
    std::span loose = std::span(order).subspan(kind == DealKind::Loss ? 3 : 0);
    RandomShuffle(loose);
    return order;
}
