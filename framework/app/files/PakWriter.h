#pragma once
#include <string>
#include <vector>

// Writes the files, named relative to the folder, into a new pack. False when one cannot be read or the pack cannot be
// written; then there is no new pack.
bool WritePak(const std::string& pack, const std::string& folder, const std::vector<std::string>& files);
