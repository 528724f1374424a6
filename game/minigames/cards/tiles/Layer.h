#pragma once
#include <memory>
#include <vector>

#include "game/minigames/cards/tiles/Item.h"

namespace majong {

// The tiles that lie at one height, on a grid of half tiles.
class Layer {
public:
    Layer(int columns, int rows);
    Layer(const Layer& other);  // with tiles of its own
    Layer(Layer&&) = default;
    Layer& operator=(Layer&&) = default;

    bool Add(const Item& item);  // false when it would leave the grid or overlap another
    void RemoveItem(const Item& item);

    const std::vector<std::unique_ptr<Item>>& GetItems() const { return items; }
    const Item* At(int column, int row) const;  // null outside the grid too

    // Whether tiles that pass the test `counts` touch a place of two by two cells on both sides, or lie in it.
    template <class Test> bool IsFlanked(int column, int row, Test counts) const {
        return HasInColumn(column - 1, row, counts) && HasInColumn(column + 2, row, counts);
    }
    template <class Test> bool Overlaps(int column, int row, Test counts) const {
        return HasInColumn(column, row, counts) || HasInColumn(column + 1, row, counts);
    }
    static bool AnyTile(const Item&) { return true; }

private:
    template <class Test> bool HasInColumn(int column, int row, Test counts) const {
        const Item *upper = At(column, row), *lower = At(column, row + 1);
        return (upper && counts(*upper)) || (lower && counts(*lower));
    }
    void FillCells(const Item& place, const Item* item);

    int columns, rows;
    std::vector<std::unique_ptr<Item>> items;
    std::vector<const Item*> cells;
};

}
