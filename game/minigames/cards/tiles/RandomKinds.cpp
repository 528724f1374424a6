#include "game/minigames/cards/tiles/RandomKinds.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/minigames/RandomShuffle.h"
#include "game/minigames/cards/tiles/Field.h"

namespace majong {
namespace {

// A tile that waits for its kind.
struct Blank {
    Item* item;
    const Layer *layer, *below;
};

// Hands out each kind twice in a row.
class KindSupply {
public:
    KindSupply(int pairs, int kindCount) {
        for (int pair = 0; pair < pairs; ++pair) kinds.push_back(pair % kindCount);
        RandomShuffle(kinds);
    }
    int Next() {
        const size_t pair = given++ / 2;
        return pair < kinds.size() ? kinds[pair] : 0;
    }

private:
    std::vector<int> kinds;
    size_t given = 0;
};

std::vector<Blank> FindBlanks(const Field& field) {
    std::vector<Blank> blanks;
    const Layer* below = nullptr;
    for (const Layer& layer : field.layers) {
        for (const auto& item : layer.GetItems())
            if (!item->HasKind()) blanks.push_back({item.get(), &layer, below});
        below = &layer;
    }
    return blanks;
}

bool IsSupported(const Blank& blank) {
    const auto isBlank = [](const Item& item) { return !item.HasKind(); };
    return !blank.below || !blank.below->Overlaps(blank.item->column, blank.item->row, isBlank);
}

bool WouldTrapNeighbour(const Blank& blank) {
    const Item& item = *blank.item;
    const auto isFilled = [&](const Item& other) { return other.HasKind() || &other == &item; };
    const auto isTrapped = [&](int column) {
        const Item* neighbour = blank.layer->At(column, item.row);
        return neighbour && !neighbour->HasKind() && blank.layer->IsFlanked(column, item.row, isFilled);
    };
    return isTrapped(item.column - 2) || isTrapped(item.column + 2);
}

// Whether the blank's tile could be taken again once `next` is in place.
bool IsFreeWith(const Blank& next, const Blank& blank) {
    const auto isFilled = [&](const Item& item) { return item.HasKind() || &item == next.item; };
    const auto isBlank = [&](const Item& item) { return &item == blank.item; };
    return !blank.layer->IsFlanked(blank.item->column, blank.item->row, isFilled) &&
           !(next.below && next.below->Overlaps(next.item->column, next.item->row, isBlank));
}

// A pair that is free when laid can be taken again in its turn. `first` is the tile that still waits for its partner.
const Blank* PickCandidate(const std::vector<Blank>& blanks, const Blank* first) {
    std::vector<const Blank*> candidates;
    candidates.reserve(blanks.size());
    for (const Blank& blank : blanks)
        if (!blank.item->HasKind() && IsSupported(blank) && !WouldTrapNeighbour(blank) && IsFreeWith(blank, blank) &&
            (!first || IsFreeWith(blank, *first)))
            candidates.push_back(&blank);
    return candidates.empty() ? nullptr : candidates[size_t(RandomBelow(int(candidates.size())))];
}

bool TryToFill(const std::vector<Blank>& blanks, KindSupply& supply) {
    for (const Blank& blank : blanks) blank.item->kind = Item::cNoKind;
    const Blank* first = nullptr;
    while (const Blank* next = PickCandidate(blanks, first)) {
        next->item->kind = supply.Next();
        first = first ? nullptr : next;
    }
    return std::ranges::all_of(blanks, [](const Blank& blank) { return blank.item->HasKind(); });
}

}

void AssignRandomKinds(Field& field, int kindCount) {
    // The time for a try grows with the square of the number of tiles, so a giant heap gets fewer tries.
    constexpr size_t mostRetries = 1000, mostWork = 25'000'000;
    const std::vector<Blank> blanks = FindBlanks(field);
    if (blanks.empty()) return;
    const int pairs = field.CountItems() / 2;
    size_t retries = std::min(mostRetries, mostWork / (blanks.size() * blanks.size()));
    KindSupply supply(pairs, kindCount);
    while (!TryToFill(blanks, supply) && retries-- > 0) supply = KindSupply(pairs, kindCount);
    for (const Blank& blank : blanks)
        if (!blank.item->HasKind()) blank.item->kind = supply.Next();
}

}
