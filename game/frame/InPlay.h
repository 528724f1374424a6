#pragma once
#include "game/boards/BaseBoard.h"
#include "game/shell/BaseApp.h"

// What charges or counts does so only while the player can act: not in menus, pauses, talk or after the win.
inline bool IsCurrentBoardInPlay(const BaseApp& app) {
    const BaseBoard* board = app.GetCurrentBaseBoard();
    return board && board->CanUseHint();
}
