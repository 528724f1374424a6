#pragma once
#include "game/minigames/grid/Grid.h"
#include "game/minigames/match3/Match3Handler.h"
#include "game/minigames/match3/elements/Match3ElementFactory.h"
#include "game/minigames/match3/rules/TypeGrid.h"

namespace GameMatch3 {

// The elements that lie still.
class Match3Grid : public Grid<Match3Element> {
public:
    explicit Match3Grid(Point size) : Grid(size.x, size.y) {}

    void Fill(const Match3ElementFactory& factory);  // without lines, unless there are too few types for that
    TypeGrid GetTypes() const;                       // valid for as long as the elements live
    int FindMatches(Match3Handler* handler);         // how many elements lie in lines
};

}
