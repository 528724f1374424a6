#include "game/minigames/cards/tiles/Field.h"

#include <algorithm>
#include <ranges>

#include "game/graphic/Numbers.h"

namespace majong {

int Field::CountItems() const {
    size_t count = 0;
    for (const Layer& layer : layers) count += layer.GetItems().size();
    return int(count);
}

static bool IsLocked(const Item& item, const Layer& layer, const Layer* above) {
    return (above && above->Overlaps(item.column, item.row, Layer::AnyTile)) ||
           layer.IsFlanked(item.column, item.row, Layer::AnyTile);
}

void Field::UpdateLocks() {
    std::erase_if(layers, [](const Layer& layer) { return layer.GetItems().empty(); });
    const Layer* above = nullptr;
    for (const Layer& layer : layers | std::views::reverse) {
        for (const auto& item : layer.GetItems()) item->locked = IsLocked(*item, layer, above);
        above = &layer;
    }
}

const Item* Field::FreeItemAt(int x, int y) const {
    for (const Layer& layer : layers | std::views::reverse)
        for (const auto& item : layer.GetItems())
            if (item->rect.Contains(x, y)) return item->locked ? nullptr : item.get();
    return nullptr;
}

std::vector<const Item*> Field::GetFreeItems() const {
    std::vector<const Item*> free;
    for (const Layer& layer : layers | std::views::reverse)
        for (const auto& item : layer.GetItems())
            if (!item->locked) free.push_back(item.get());
    return free;
}

std::optional<Field::Pair> Field::FindPair(const Item* wanted) const {
    if (IsEmpty()) return {};
    const std::vector<const Item*> free = GetFreeItems();
    const auto pairUp = [&](const Item* first) -> std::optional<Pair> {
        for (const Item* second : free)
            if (second != first && second->kind == first->kind) return Pair{first, second};
        return {};
    };
    const auto freeOnTop = std::ranges::count(layers.back().GetItems(), false, &Item::locked);
    if (const auto pair = pairUp(wanted ? wanted : free[size_t(RandomBelow(int(freeOnTop)))])) return pair;
    for (const Item* first : free)
        if (const auto pair = pairUp(first)) return pair;
    return {};
}

void Field::RemovePair(const Pair& pair) {
    for (const Item* item : {pair.first, pair.second}) {
        const auto holdsIt = [&](const Layer& layer) { return layer.At(item->column, item->row) == item; };
        std::ranges::find_if(layers, holdsIt)->RemoveItem(*item);
    }
    UpdateLocks();
}

}
