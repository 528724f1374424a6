#include "game/minigames/match3/rules/Match3Matcher.h"

#include <algorithm>
#include <cstdlib>

namespace GameMatch3 {

static Point StepFrom(Point cell, Point step, int times) { return {cell.x + step.x * times, cell.y + step.y * times}; }

int Match3Matcher::CountAlike(Point from, Point step) const {
    const std::string_view type = types.Get(from);
    int count = 0;
    while (!type.empty() && types.Get(StepFrom(from, step, count)) == type) ++count;
    return count;
}

int Match3Matcher::RunLength(Point cell, Point step) const {
    return std::max(CountAlike(cell, step) + CountAlike(cell, {-step.x, -step.y}) - 1, 0);
}

bool Match3Matcher::IsInLine(Point cell) const {
    return RunLength(cell, cAcross) >= cShortestLine || RunLength(cell, cDown) >= cShortestLine;
}

// Only from a line's first cell, so that a long one is walked once.
void Match3Matcher::CollectLine(Point start, Point step, std::vector<Point>& found) const {
    if (types.Get(StepFrom(start, step, -1)) == types.Get(start)) return;
    const int length = CountAlike(start, step);
    for (int i = 0; length >= cShortestLine && i < length; ++i)
        if (const Point cell = StepFrom(start, step, i); std::ranges::find(found, cell) == found.end())
            found.push_back(cell);
}

std::vector<Point> Match3Matcher::FindLines() const {
    std::vector<Point> found;
    for (int x = 0; x < types.width; ++x)
        for (int y = 0; y < types.height; ++y)
            for (Point step : {cAcross, cDown}) CollectLine({x, y}, step, found);
    return found;
}

bool AreNeighbours(Point a, Point b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1; }

}
