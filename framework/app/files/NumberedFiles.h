#pragma once
#include <set>
#include <string>

// The numbers of the files "STEM12SUFFIX", where the stem may begin with folders.
std::set<int> FindFileNumbers(const std::string& stem, const std::string& suffix);
