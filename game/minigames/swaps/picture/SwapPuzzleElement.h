#pragma once
#include "game/minigames/grid/Grid.h"

// One tile of a picture that was cut up.
struct SwapPuzzleElement {
    bool IsInPlace() const { return cell == home; }

    Point home;
    Point cell{};
};

using SwapPuzzleGrid = Grid<SwapPuzzleElement>;
