#pragma once
#include "game/minigames/swaps/picture/SwapPuzzleElement.h"

// Is notified of each tile that lies at home, and may take it out of the grid.
class SwapPuzzleMatcherHandler {
public:
    virtual void OnTileInPlace(Point cell) = 0;

protected:
    ~SwapPuzzleMatcherHandler() = default;
};

// Finds the tiles of a grid that lie at home, column by column.
struct SwapPuzzleMatcher {
    void Find(SwapPuzzleMatcherHandler& handler) const {
        for (const SwapPuzzleElement* tile : grid.GetAll())
            if (tile->IsInPlace()) handler.OnTileInPlace(tile->cell);
    }

    const SwapPuzzleGrid& grid;
};
