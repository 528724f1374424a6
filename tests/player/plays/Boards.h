#pragma once
#include <string>

#include "tests/player/Player.h"

// Clicks through whatever journal, talk, tutorial, help, clue, score sheet or pause menu is up, and waits out a
// transition, until the board is ready for input or has handed back. A question is answered with yes. False when that
// is never reached.
bool ClickThrough(Player& player);

// Sees a solved board out to its hand-back: through continue, effect, score sheet and closing talk. The journal that
// follows is passed too, so the next board may be there by then.
bool SeeOut(Player& player);
bool SeeToHandBack(Player& player);  // leaves the journal to the caller

bool ClickButton(Player& player, const std::string& textId);  // the topmost with that label, once it stands still

// Makes one move after the other. A tutorial may open between any two clicks, so each looks at the board anew.
template <class Board, class Move, class IsOver>
bool PlayUntil(Player& player, Move move, IsOver isOver, float pause = 0.1f) {
    constexpr int mostMoves = 3000;
    for (int i = 0; i < mostMoves && ClickThrough(player) && player.Screen<Board>(); ++i) {
        if (isOver(*player.Screen<Board>())) return true;
        move(player);
        player.Wait(pause);
    }
    return false;
}
