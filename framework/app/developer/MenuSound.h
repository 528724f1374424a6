#pragma once
#include "platform/sound/SystemSound.h"

// Confirms a developer's key, on machines that have the sound.
inline void PlayMenuSound() { platform::PlaySystemSound("c:\\windows\\media\\Windows XP Menu Command.wav"); }
