#pragma once
#include <span>
#include <string>
#include <vector>

// What the running program can find out about itself, and settle for itself.
namespace platform {

std::vector<std::string> Arguments();  // the program's name first
std::string CommandLine();             // the same joined by blanks; those that hold one stand in quotes
std::string SystemName();              // the kernel's name and version
std::string DisplayDriver();           // with SDL's version
std::string SoundDriver();

// The variables that start with a value of their own, of the program first and then of its libraries.
std::vector<std::span<char>> InitializedData();

// For a program whose pictures come and go: what it frees goes back to the system, and no thread keeps a store of its
// own. To be called before there are threads.
void KeepMemorySmall();

}
