#include "game/minigames/cards/tiles/Layer.h"

namespace majong {

Layer::Layer(int columns, int rows) : columns(columns), rows(rows), cells(size_t(columns * rows)) {}

Layer::Layer(const Layer& other) : Layer(other.columns, other.rows) {
    for (const auto& item : other.items) Add(*item);
}

bool Layer::Add(const Item& item) {
    if (!Rect(0, 0, columns - 1, rows - 1).Contains(item.column, item.row)) return false;
    if (Overlaps(item.column, item.row, AnyTile)) return false;
    items.push_back(std::make_unique<Item>(item));
    FillCells(item, items.back().get());
    return true;
}

void Layer::RemoveItem(const Item& item) {
    FillCells(item, nullptr);
    std::erase_if(items, [&](const auto& own) { return own.get() == &item; });
}

const Item* Layer::At(int column, int row) const {
    return Rect(0, 0, columns, rows).Contains(column, row) ? cells[size_t(row * columns + column)] : nullptr;
}

void Layer::FillCells(const Item& place, const Item* item) {
    for (int row : {place.row, place.row + 1})
        for (int column : {place.column, place.column + 1}) cells[size_t(row * columns + column)] = item;
}

}
