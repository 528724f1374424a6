#pragma once
#include "game/minigames/swaps/picture/SwapPuzzleElement.h"

// Deals a tile into each cell of an empty grid. So many of them lie at home, and now and then the last one as well.
void ShufflePuzzle(SwapPuzzleGrid& grid, int placedCount);
