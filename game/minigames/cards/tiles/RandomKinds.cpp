#include "game/minigames/cards/tiles/RandomKinds.h"

#include <algorithm>
#include <map>
#include <numeric>

#include "game/graphic/Numbers.h"
#include "game/minigames/RandomShuffle.h"
#include "game/minigames/cards/tiles/Field.h"

namespace majong {
namespace {

// A kind for each pair, all kinds equally often.
class KindSupply {
public:
    KindSupply(int pairs, int kindCount) {
        for (int pair = 0; pair < pairs; ++pair) kinds.push_back(pair % kindCount);
        RandomShuffle(kinds);
    }
    int Next() {
        const int kind = kinds.back();
        kinds.pop_back();
        return kind;
    }

private:
    std::vector<int> kinds;
};

std::vector<Item*> ListItems(const Field& field) {
    std::vector<Item*> items;
    for (const Layer& layer : field.layers)
        for (const auto& item : layer.GetItems()) items.push_back(item.get());
    return items;
}

bool CanMatch(const Item& one, const Item& other) {
    return !one.HasKind() || !other.HasKind() || one.kind == other.kind;
}

// For each tile, how many of those after it could make a pair with it.
std::vector<int> CountPartners(const std::vector<const Item*>& tiles) {
    std::vector<int> partners(tiles.size());
    std::map<int, int> after;  // by kind
    for (size_t i = tiles.size(); i-- > 0; ++after[tiles[i]->kind])
        partners[i] = tiles[i]->HasKind() ? after[tiles[i]->kind] + after[Item::cNoKind] : int(tiles.size() - i) - 1;
    return partners;
}

// Two free tiles, rather from the top: a tower that is left to the end cannot be taken down in pairs. A wide heap has
// too many pairs to list them.
std::optional<Field::Pair> PickPair(const Field& heap) {
    const std::vector<const Item*> free = heap.GetFreeItems();
    const std::vector<int> partners = CountPartners(free);
    const int pairs = std::accumulate(partners.begin(), partners.end(), 0);
    if (pairs == 0) return {};
    const auto any = [&] { return RandomBelow(pairs); };
    int skipped = std::min(any(), any());
    size_t first = 0;
    while (skipped >= partners[first]) skipped -= partners[first++];
    size_t second = first + 1;
    while (!CanMatch(*free[first], *free[second]) || skipped-- > 0) ++second;
    return Field::Pair{free[first], free[second]};
}

// Takes a copy of the heap down as a player would. Tiles that leave it together become a pair in the field.
bool TryToFill(Field& field, int kindCount) {
    Field heap(field);
    std::map<const Item*, Item*> originals;
    const std::vector<Item*> copies = ListItems(heap), items = ListItems(field);
    for (size_t i = 0; i < items.size(); ++i) originals[copies[i]] = items[i];

    KindSupply supply(int(items.size()) / 2, kindCount);
    heap.UpdateLocks();
    while (const auto pair = PickPair(heap)) {
        const int given = std::max(pair->first->kind, pair->second->kind);
        const int kind = given == Item::cNoKind ? supply.Next() : given;
        for (const Item* copy : {pair->first, pair->second}) originals[copy]->kind = kind;
        heap.RemovePair(*pair);
    }
    const std::vector<Item*> left = ListItems(heap);
    for (const Item* copy : left)
        if (!copy->HasKind()) originals[copy]->kind = RandomBelow(kindCount);
    return left.size() < 2;  // an odd one always stays
}

}

bool AssignRandomKinds(Field& field, int kindCount) {
    // The time for a try grows with the square of the number of tiles, so a giant heap gets fewer tries.
    constexpr size_t mostTries = 1000, mostWork = 10'000'000;
    const Field asGiven(field);
    const size_t count = size_t(field.CountItems());
    for (size_t tries = std::min(mostTries, 1 + mostWork / (1 + count * count)); tries > 0; --tries) {
        field = Field(asGiven);
        if (TryToFill(field, kindCount)) return true;
    }
    return false;
}

}
