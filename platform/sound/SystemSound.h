#pragma once
#include <string>

namespace platform {

// Starts a sound file in place of the one before. Nothing happens without the file, or while no sound device is open.
void PlaySystemSound(const std::string& path);

void MessageBeep();  // the bell of the terminal that the program was started from

}
