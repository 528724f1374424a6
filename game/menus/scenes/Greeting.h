#pragma once
#include <string>

#include "framework/display/Font.h"

// A name that grows as wide as `maxWidth` before its end is cut short with dots. Below 1 there is no limit.
std::string ShortenName(const std::string& name, Lumo::Font* font, int maxWidth);

// The name in place of the first "%s". Both come from files, so neither is a format.
std::string FillInName(std::string greeting, const std::string& name);
