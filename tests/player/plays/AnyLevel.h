#pragma once
#include <string>
#include <vector>

#include "tests/player/Player.h"

// For tests that go through the level list and do not know which board they have before them.

bool CanWinLevel(Player& player);   // a play is known for that kind of board
bool WinLevel(Player& player);      // to its hand-back
void MakeGoodMove(Player& player);  // one, where a play offers single moves and the board is ready for it

// Tries what the screen offers, the pause menu above all, until another level or menu is up or the game has ended.
bool LeaveLevel(Player& player, const std::string& level);
bool HasLeft(Player& player, const std::string& level);

std::vector<Point> FindButtonsInReach(Player& player);
