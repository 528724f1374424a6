#pragma once
#include <span>
#include <string>
#include <vector>

// What the running program can find out about itself, and set for itself.
namespace platform {

std::vector<std::string> Arguments();  // the program's name first
std::string CommandLine();             // the same joined by blanks; arguments that contain one are quoted
std::string SystemName();              // the kernel's name and version
std::string DisplayDriver();           // with SDL's version
std::string SoundDriver();

// The memory of initialised variables: the program's first, then its libraries'.
std::vector<std::span<char>> InitializedData();

// For a program whose pictures come and go: large blocks that it frees go back to the system, and threads that start
// later get no heap of their own.
void KeepMemorySmall();

}
