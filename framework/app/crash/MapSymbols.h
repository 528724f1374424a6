#pragma once
#include <string>

// Replaces each "section:offset" in a report by function and source line, from the first "*.map" in the current folder.
void ResolveMapSymbols(std::string& report, std::string (*undecorate)(const std::string&));
