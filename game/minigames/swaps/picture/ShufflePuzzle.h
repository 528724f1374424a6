#pragma once
#include "game/minigames/swaps/picture/SwapPuzzleElement.h"

// Deals a tile into each cell of an empty grid. `placedCount` of them lie at home, and now and then the last one, too.
void ShufflePuzzle(SwapPuzzleGrid& grid, int placedCount);
