#pragma once
#include "game/minigames/match3/motion/Match3FallingElements.h"

namespace GameMatch3 {

// Drops new elements into the tops of the columns, such that they make no line with what will lie there.
class Match3ElementsAdder {
public:
    Match3ElementsAdder(Match3FallingElements& falling, const Match3Grid& grid, const Match3Swapper& swapper)
        : falling(falling), grid(grid), swapper(swapper) {}

    void Refill(const Match3ElementFactory& factory);

private:
    TypeGrid Predict() const;  // once all that falls has landed
    int CountMissing(int column) const;

    Match3FallingElements& falling;
    const Match3Grid& grid;
    const Match3Swapper& swapper;
};

}
