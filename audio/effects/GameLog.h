#pragma once
#include "framework/app/diagnosis/Logger.h"

// The log of sounds loaded and played, "game_log.html" in the current folder.
Lumo::Logger& GameLog();
