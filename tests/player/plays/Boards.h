#pragma once
#include <string>

#include "tests/player/Player.h"

// Clicks through whatever talk, tutorial, help, clue, score sheet or pause menu is up, and waits out a transition,
// until the board is ready for input or has handed back. A question is answered with yes. False when that is never
// reached.
bool ClickThrough(Player& player);

// Sees a board whose puzzle is solved out to its hand-back: through continue, effect, sheet and its closing talk. What
// follows it, another board or the loading screen, may be there by then.
bool SeeOut(Player& player);

bool ClickButton(Player& player, const std::string& textId);  // the topmost with that label, once it stands still
