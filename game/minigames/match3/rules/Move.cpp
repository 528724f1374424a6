#include "game/minigames/match3/rules/Move.h"

#include <algorithm>

#include "game/minigames/match3/rules/Match3Matcher.h"

namespace GameMatch3 {

static void Exchange(TypeGrid& types, Point a, Point b) {
    const std::string_view type = types.Get(a);
    types.Set(a, types.Get(b));
    types.Set(b, type);
}

static void AddMovesOfPair(TypeGrid& types, Point first, Point second, std::vector<Move>& moves) {
    if (types.Get(first).empty() || types.Get(second).empty()) return;
    Exchange(types, first, second);
    for (Point cell : {first, second})
        for (Point step : {Match3Matcher::cAcross, Match3Matcher::cDown})
            if (const int length = Match3Matcher(types).RunLength(cell, step); length >= Match3Matcher::cShortestLine)
                moves.push_back({first, second, types.Get(cell), length > Match3Matcher::cShortestLine});
    Exchange(types, first, second);
}

std::vector<Move> ListMoves(TypeGrid types) {
    std::vector<Move> moves;
    for (int x = 0; x < types.width; ++x)
        for (int y = 0; y < types.height; ++y)
            for (Point partner : {Point{x, y + 1}, Point{x + 1, y}}) AddMovesOfPair(types, {x, y}, partner, moves);
    return moves;
}

// A move needs room for a line and one more cell.
bool HasRoomForMove(int width, int height) {
    return std::max(width, height) >= Match3Matcher::cShortestLine && width * height > Match3Matcher::cShortestLine;
}

}
