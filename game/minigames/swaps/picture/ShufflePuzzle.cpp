#include "game/minigames/swaps/picture/ShufflePuzzle.h"

#include "game/graphic/Numbers.h"

namespace {

using Homes = std::vector<Point>;  // of the tiles that are still to be dealt

Homes::iterator PickAny(Homes& pool) { return pool.begin() + RandomBelow(int(pool.size())); }

Homes::iterator PickStranger(Homes& pool, Point cell) {
    constexpr int mostPicks = 100;
    for (int i = 0; i < mostPicks; ++i)
        if (const auto home = PickAny(pool); *home != cell) return home;
    return pool.front() == cell && pool.size() > 1 ? pool.begin() + 1 : pool.begin();
}

}

void ShufflePuzzle(SwapPuzzleGrid& grid, int placedCount) {
    Homes cells;
    for (int column = 0; column < grid.width; ++column)
        for (int row = 0; row < grid.height; ++row) cells.push_back({column, row});

    Homes pool = cells;
    const auto deal = [&](Homes::iterator home, Point cell) {
        grid.Set(cell, std::make_unique<SwapPuzzleElement>(SwapPuzzleElement{*home}));
        pool.erase(home);
    };
    for (int i = 0; i < placedCount && !pool.empty(); ++i) {
        const auto home = PickAny(pool);
        deal(home, *home);
    }
    for (Point cell : cells)
        if (!grid.Get(cell)) deal(PickStranger(pool, cell), cell);
}
