#pragma once
#include <string>

#include "framework/display/Font.h"

// Cuts a name short, with dots, if it is as wide as `maxWidth` before its last letter. Below 1 there is no limit.
std::string ShortenName(const std::string& name, Lumo::Font* font, int maxWidth);

// Puts the name in place of the first "%s". Both texts come from files, so neither is used as a format.
std::string FillInName(std::string greeting, const std::string& name);
