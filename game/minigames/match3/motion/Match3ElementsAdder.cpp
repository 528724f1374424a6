#include "game/minigames/match3/motion/Match3ElementsAdder.h"

#include "game/minigames/match3/rules/Match3Matcher.h"

namespace GameMatch3 {

// The last row of the run from the top for which the test holds; -1 when it fails for row 0.
template <class Test> static int FindEndOfRun(int height, Test holdsForRow) {
    int row = 0;
    while (row < height && holdsForRow(row)) ++row;
    return row - 1;
}

// With few types every one of them may close a line.
static void PickHarmlessType(TypeGrid& types, Point cell, const Match3ElementFactory& factory) {
    constexpr int mostDraws = 100;
    for (int draws = 0; draws < mostDraws && (draws == 0 || Match3Matcher(types).IsInLine(cell)); ++draws)
        types.Set(cell, factory.PickType());
}

void Match3ElementsAdder::Refill(const Match3ElementFactory& factory) {
    TypeGrid prediction = Predict();
    for (int x = 0; x < grid.width; ++x) {
        int row = FindEndOfRun(grid.height, [&](int y) { return prediction.Get({x, y}).empty(); });
        for (int missing = CountMissing(x); missing > 0 && row >= 0; --missing, --row) {
            PickHarmlessType(prediction, {x, row}, factory);
            falling.AddNew(x, factory.Create(prediction.Get({x, row})));
        }
    }
}

TypeGrid Match3ElementsAdder::Predict() const {
    TypeGrid types = grid.GetTypes();
    for (const Match3Element* lifted : {swapper.GetFirst(), swapper.GetSecond()})
        if (lifted) types.Set(lifted->cell, lifted->type);
    for (int x = 0; x < grid.width; ++x) {
        int row = FindEndOfRun(grid.height, [&](int y) { return falling.IsFree({x, y}); });
        for (const auto& holder : falling.GetColumn(x))
            if (row >= 0) types.Set({x, row--}, holder.element->type);
    }
    return types;
}

int Match3ElementsAdder::CountMissing(int column) const {
    int missing = -int(falling.GetColumn(column).size());
    for (int y = 0; y < grid.height; ++y) missing += !grid.Get({column, y}) && !swapper.IsSwapping({column, y});
    return missing;
}

}
