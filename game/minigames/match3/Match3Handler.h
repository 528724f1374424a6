#pragma once
#include "game/minigames/match3/elements/Match3MatchHandler.h"
#include "game/minigames/match3/grid/GridSwapperHandler.h"
#include "game/minigames/match3/motion/Match3FallingElementsHandler.h"
#include "game/minigames/match3/motion/Match3RemoverHandler.h"
#include "game/minigames/match3/motion/Match3ShuffleRemoverHandler.h"

namespace GameMatch3 {

// All that a board hears from its field: at once, within the field's step. It decides what follows.
class Match3Handler : public GridSwapperHandler,
                      public Match3MatchHandler,
                      public Match3RemoverHandler,
                      public Match3FallingElementsHandler,
                      public Match3ShuffleRemoverHandler {
protected:
    ~Match3Handler() = default;
};

}
