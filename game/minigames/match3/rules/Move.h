#pragma once
#include "game/minigames/match3/rules/TypeGrid.h"

namespace GameMatch3 {

// A swap of two neighbours, and one line that it would make.
struct Move {
    Point first, second;
    std::string_view type;  // of the line
    bool isLong = false;    // more than three
};

std::vector<Move> ListMoves(TypeGrid types);  // a swap that makes several lines is listed for each
bool HasRoomForMove(int width, int height);   // whether a grid of that size can ever have one

}
