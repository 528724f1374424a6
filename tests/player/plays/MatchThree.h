#pragma once
#include "tests/player/Player.h"

// The match-three games, by mouse. Winning includes seeing the board out to its hand-back.
bool WinMatchThree(Player& player);  // for key pieces or for a collection
bool WinDuel(Player& player);        // it plays again after a lost one

// The steps that they are made of.
bool MakeMatchThreeMove(Player& player);  // waits until all lies still; it shuffles when there is no move
bool PlayMatchThreeToItsGoal(Player& player);
enum class Effort { Best, Worst };
void MakeDuelMove(Player& player, Effort effort);  // when it is the player's turn
bool PlayDuel(Player& player, Effort effort);      // until one purse is full
