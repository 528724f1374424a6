#pragma once
#include "tests/player/Player.h"

// Starts the game on a black screen, for tests that bring their own: the main menu takes time, and asks for a name.
inline const Sitting cEmptyStage{.level = "(empty stage)"};
