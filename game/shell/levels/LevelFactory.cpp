#include "game/shell/levels/LevelFactory.h"

#include <algorithm>
#include <exception>

#include "framework/app/basics/Helpers.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/shell/BaseApp.h"

LevelFactory::LevelFactory(BaseApp& app, const std::string& path) : app(app) {
    XmlFile file(path);
    for (XmlNode level = file.GetChild("Level"); level.IsValid(); level.Next()) {
        levels.push_back({level.GetString("name"), level.GetString("type"), level.GetString("xml_cfg_path"),
                          level.GetString("story_path"), level.GetString("level_after"), level.GetString("next_part"),
                          level.GetString("music")});
    }
}

// Reports a problem in the log, and to people who edit the game's data without one.
static void Tell(BaseApp& app, const std::string& problem) {
    app.WriteToLogFile(problem);
    TellProblem("levels.xml", problem);
}

Board LevelFactory::LoadLevel(const std::string& name) {
    LastRequested = name;
    const LevelRecord* level = FindLevel(name);
    if (!level) {
        Tell(app, StrFormat("No level with name \"%s\" in levels.xml, can't load level.", name.c_str()));
        return nullptr;
    }
    Board board;
    std::string reason = ".";
    try {
        board = CreateBoard(*level);
    } catch (const std::exception& error) {
        reason = std::string(": ") + error.what();
    } catch (...) {
        // It gives no reason.
    }
    if (!board)
        Tell(app, StrFormat("Level \"%s\" of type \"%s\" cannot be built", name.c_str(), level->type.c_str()) + reason);
    return board;
}

LevelRecord* LevelFactory::FindLevel(const std::string& name) {
    const auto found =
        std::find_if(levels.begin(), levels.end(), [&](const LevelRecord& level) { return level.name == name; });
    return found == levels.end() ? nullptr : &*found;
}

std::string LevelFactory::Read(const std::string& name, std::string LevelRecord::*value) {
    const LevelRecord* level = FindLevel(name);
    return level ? level->*value : "";
}

bool LevelFactory::IsFollowing(const std::string& previous, const std::string& name) {
    return !name.empty() && (GetNextPart(previous) == name || GetLevelAfter(previous) == name);
}

std::string LevelFactory::GetMusic(const std::string& name) {
    const LevelRecord* level = FindLevel(name);
    if (!level) return "";
    return level->music.empty() ? GetDefaultMusic() : level->music;
}
