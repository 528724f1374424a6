#pragma once
#include "game/menus/journal/K7Journal.h"

class Player;

// If the journal is up as the loading screen: waits until it lets the player go on, and closes it onto the next level.
// False when it never does.
bool PassJournal(Player& player);

bool CloseJournal(Player& player);                                // however it was opened, and waits until it has gone
bool ClickInJournal(Player& player, K7Journal::ButtonId button);  // false when that button cannot be clicked
