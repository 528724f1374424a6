#pragma once
#include <span>
#include <string>

#include "game/shell/levels/LevelFactory.h"

// One row of a factory's table.
struct BoardRow {
    enum Match { Equals, Contains };
    using Creator = Board (*)(BaseApp& app, const LevelRecord& level);

    Match match;
    const char* keyword;
    Creator create;
    const char* detail = "";  // must stand in the type as well

    bool Fits(const std::string& type) const {
        return match == Equals ? type == keyword
                               : type.find(keyword) != std::string::npos && type.find(detail) != std::string::npos;
    }
};

// The first row that fits a level's type; null when none does.
inline const BoardRow* FindRow(std::span<const BoardRow> table, const std::string& type) {
    for (const BoardRow& row : table)
        if (row.Fits(type)) return &row;
    return nullptr;
}

// How the kinds of boards are made.

template <class Screen> Board CreateFromFile(BaseApp& app, const LevelRecord& level) {
    return std::make_unique<Screen>(app, level.xml_cfg_path);
}

template <class Minigame> Board CreatePlainMinigame(BaseApp& app, const LevelRecord& level) {
    return std::make_unique<Minigame>(app, level.xml_cfg_path, "interface/minigames.xml");
}

template <class Puzzle> Board CreateFramedPuzzle(BaseApp& app, const LevelRecord& level) {
    auto board = std::make_unique<Puzzle>(app, level.story_path, level.story_path);
    board->LoadInterface(level.xml_cfg_path);
    return board;
}
