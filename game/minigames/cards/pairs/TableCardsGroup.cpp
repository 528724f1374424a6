#include "game/minigames/cards/pairs/TableCardsGroup.h"

#include <algorithm>

void TableCardsGroup::Add(CardGraphic& card, Point position) {
    entries.push_back({&card, position});
    card.SetPosition({float(position.x), float(position.y)});
}

void TableCardsGroup::Remove(const CardGraphic& card) {
    if (std::erase_if(entries, [&](const Entry& entry) { return entry.card == &card; }) > 0) UpdateFaceUp();
}

// Cards that overlap only at their edges do not cover each other.
static Rect CentralBoxOf(const TableCardsGroup::Entry& entry) {
    const Rect rect = entry.card->GetRestingRect(entry.position);
    return {rect.x + rect.width * 3 / 10, rect.y + rect.height * 3 / 10, rect.width * 4 / 10, rect.height * 4 / 10};
}

bool TableCardsGroup::IsCovered(size_t index) const {
    const Rect box = CentralBoxOf(entries[index]);
    return std::any_of(entries.begin() + std::ptrdiff_t(index) + 1, entries.end(),
                       [&](const Entry& later) { return RectsIntersect(box, CentralBoxOf(later)); });
}

void TableCardsGroup::UpdateFaceUp() {
    for (size_t i = 0; i < entries.size(); ++i) entries[i].card->TurnTo(!IsCovered(i));
}

std::vector<CardGraphic*> TableCardsGroup::GetUncovered() const {
    std::vector<CardGraphic*> cards;
    for (size_t i = 0; i < entries.size(); ++i)
        if (!IsCovered(i)) cards.push_back(entries[i].card);
    return cards;
}
