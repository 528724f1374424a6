#pragma once
#include <string>

#include "tests/player/Player.h"

// The sample game from its main menu, with no cheat and no skip button. When one of these returns false, the level on
// the screen is the one that was not won.

bool PressPlay(Player& player);                                    // until the story's next level is on the screen
bool PlayStoryUpTo(Player& player, const std::string& levelName);  // wins level after level until that one is

// Each ends in the main menu again.
bool WinEveryMinigame(Player& player);
bool WinEveryDivination(Player& player);
