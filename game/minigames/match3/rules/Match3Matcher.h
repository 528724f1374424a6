#pragma once
#include "game/minigames/match3/rules/TypeGrid.h"

namespace GameMatch3 {

// Knows what a line is: three or more of a type in a row or a column.
class Match3Matcher {
public:
    static constexpr int cShortestLine = 3;
    static constexpr Point cAcross{1, 0}, cDown{0, 1};

    explicit Match3Matcher(const TypeGrid& types) : types(types) {}

    int RunLength(Point cell, Point step) const;  // both ways through the cell; 0 for an empty one
    bool IsInLine(Point cell) const;
    std::vector<Point> FindLines() const;  // each of their cells once

private:
    int CountAlike(Point from, Point step) const;
    void CollectLine(Point start, Point step, std::vector<Point>& found) const;

    const TypeGrid& types;
};

bool AreNeighbours(Point a, Point b);  // side by side, or one above the other

}
