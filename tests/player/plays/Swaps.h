#pragma once
#include "tests/player/Player.h"

// Both play their board from any position to its hand-back.
bool WinBlockSwap(Player& player);
bool WinPictureSwap(Player& player);

// The two clicks that send a piece home, if one can be moved now.
void SwapOneBlock(Player& player);
void SwapOneTile(Player& player);

bool PlayBlockSwapUntilClicking(Player& player);
void ClickPlace(Player& player, FloatPoint place);
