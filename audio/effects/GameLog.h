#pragma once
#include "framework/app/diagnosis/Logger.h"

// The log of sounds loaded and played, "game_log.html" in the current folder. Rows are written under the sound
// manager's lock.
Lumo::Logger& GameLog();
