#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "framework/app/developer/ModVal.h"

// Reads tweakable constants out of a source text.
namespace Lumo {

// Takes the text after the opening parenthesis: a string, an integer or a fraction.
std::optional<TweakValue> ParseTweakLiteral(std::string_view text);

// Calls `onSite` with the rest of the line for each site outside comments and strings. Returns what is wrong, or "".
std::string FindTweakSites(const std::string& path, std::string_view source,
                           const std::function<bool(int line, std::string_view rest)>& onSite);

}
