#pragma once
#include <string>
#include <vector>

#include "game/minigames/match3/rules/TypeGrid.h"

// Positions as text: a letter for each cell, "." for an empty one, and a space between the rows.

inline GameMatch3::TypeGrid ParseGrid(std::string_view text) {  // it points into the text
    const int width = int(std::min(text.find(' '), text.size())), height = (int(text.size()) + 1) / (width + 1);
    GameMatch3::TypeGrid types(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (const auto type = text.substr(size_t(y * (width + 1) + x), 1); type != ".") types.Set({x, y}, type);
    return types;
}

inline std::string PrintGrid(const GameMatch3::TypeGrid& types) {
    std::string text;
    for (int y = 0; y < types.height; ++y) {
        if (y > 0) text += ' ';
        for (int x = 0; x < types.width; ++x) text += types.Get({x, y}).empty() ? "." : types.Get({x, y});
    }
    return text;
}
