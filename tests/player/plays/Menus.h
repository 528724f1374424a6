#pragma once
#include <string>

#include "tests/player/Player.h"

// The menus that are scenes. Each function returns false when the player does not get there.

bool WaitForMenu(Player& player);  // until one is on the screen and takes clicks, with no dialog over it
bool GiveFirstName(Player& player, const std::string& name);  // from the first start to the main menu at rest
bool PressSceneButton(Player& player, int id);                // not one that is locked or covered

// From the main menu or the one that offers it, until the level is on the screen.
bool StartMinigame(Player& player, const std::string& levelName);
bool StartDivination(Player& player, const std::string& levelName);
