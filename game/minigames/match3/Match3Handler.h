#pragma once
#include <string>

#include "game/minigames/grid/GridSwapperHandler.h"

namespace GameMatch3 {

class KeyPiece;
class Match3Element;

// Everything that a field reports to its board, at once and within the field's step. The board decides what follows.
class Match3Handler : public GridSwapperHandler {
public:
    virtual void OnMatch(Match3Element& element) = 0;  // it lies in a line; its cell may be emptied
    virtual void OnKeyPieceReleased(KeyPiece&) {}
    virtual void OnTypeRemoved(const std::string& /*type*/) {}  // its flying copy has arrived
    virtual void OnRemovalFinished() = 0;  // once for all elements removed in one step; it may start new removals
    virtual void OnFallingFinished() = 0;
    virtual void OnShuffleFinished() = 0;  // all elements have left the screen

protected:
    ~Match3Handler() = default;
};

}
