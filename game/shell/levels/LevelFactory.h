#pragma once
#include <memory>
#include <string>
#include <vector>

#include "framework/ui/Widget.h"
#include "game/shell/levels/LevelRecord.h"

class BaseApp;

using Board = std::unique_ptr<Lumo::Widget>;

// The level list, and the boards made from it. Boards are made on the loader thread too, one at a time.
class LevelFactory {
public:
    LevelFactory(BaseApp& app, const std::string& path);
    virtual ~LevelFactory() = default;

    // Boards; null for an unknown name or type, and when the board cannot be built.
    Board LoadLevel(const std::string& name);
    virtual Board LoadFirstLevel() { return levels.empty() ? nullptr : LoadLevel(levels.front().name); }
    virtual Board CreateBoard(const LevelRecord& level);  // by the tables of BoardTables.cpp

    // The list. Of two levels with the same name the first counts; an unknown level has no successor and no music.
    const std::vector<LevelRecord>& GetLevels() const { return levels; }
    LevelRecord* FindLevel(const std::string& name);
    std::string GetLevelAfter(const std::string& name) { return Read(name, &LevelRecord::level_after); }
    std::string GetNextPart(const std::string& name) { return Read(name, &LevelRecord::next_part); }
    bool HasLevelAfter(const std::string& name) { return !GetLevelAfter(name).empty(); }
    bool HasNextPart(const std::string& name) { return !GetNextPart(name).empty(); }
    bool IsFollowing(const std::string& previous, const std::string& name);
    std::string GetMusic(const std::string& name);
    virtual std::string GetDefaultMusic() const { return "sounds/valdoran_main_theme.ogg"; }

    std::string CurrentLevel;   // shown now
    std::string LastRequested;  // built last

protected:
    BaseApp& app;

private:
    std::string Read(const std::string& name, std::string LevelRecord::*value);

    std::vector<LevelRecord> levels;
};
