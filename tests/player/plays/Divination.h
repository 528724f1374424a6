#pragma once
#include <optional>

#include "tests/player/Player.h"

namespace cards {
class CardGame;
class Group;
}

// Plays the card game on the screen by legal moves until it is over, through whatever talk and tips come up. It leaves
// what follows, the level's end or the reading, to the caller. False when the game does not end.
bool PlayDivination(Player& player);

bool WinDivination(Player& player);  // and sees the level out
bool CloseReading(Player& player);   // waits for it, and until it has gone

std::optional<Point> NextCardClick(const cards::CardGame& game);  // none while the game takes no click
Point TopCardOf(const cards::Group& pile);
