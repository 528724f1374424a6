#include "game/shell/levels/LevelFactory.h"

#include <algorithm>
#include <exception>

#include "framework/app/basics/Helpers.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/PlaceholderBoard.h"
#include "game/ispyplay/boards/ISpyBaseBoard.h"
#include "game/ispyplay/dog/ISpyDogBoard.h"
#include "game/ispyplay/generic/ISpyClassicBoard.h"
#include "game/ispyplay/generic/ISpyContourBoard.h"
#include "game/ispyplay/generic/ISpyRiddleBoard.h"
#include "game/ispyplay/generic/ISpySoundBoard.h"
#include "game/menus/movies/flash/MovieBoard.h"
#include "game/minigames/cards/fortunes/DivinationBoard.h"
#include "game/minigames/cards/solitaire/CardsBoard.h"
#include "game/minigames/match3/picture/SwapPuzzleBoard.h"
#include "game/minigames/match3/plain/Match3ManyBoard.h"
#include "game/shell/BaseApp.h"
#include "game/shell/levels/BoardTable.h"
#include "game/shell/map/LevelMapBoard.h"

static Board CreatePlainISpy(BaseApp& app, const LevelRecord& level) {
    auto board = std::make_unique<ISpyBaseBoard>(app, level.story_path, "");
    board->LoadLevel("", level.xml_cfg_path, "interface/ispy_new.xml");
    return board;
}

static constexpr char cNamesLayout[] = "interface/classic.xml", cContoursLayout[] = "interface/ispy_contour.xml";

template <class Search, const char* layout> static Board CreateSlotISpy(BaseApp& app, const LevelRecord& level) {
    return std::make_unique<Search>(app, level.xml_cfg_path, layout, "levels/ispy_tutorial.xml");
}

static Board CreateDogBoard(BaseApp& app, const LevelRecord& level) {
    return std::make_unique<ISpyDogBoard>(app, level.xml_cfg_path, cNamesLayout);
}

static constexpr BoardRow cBoards[] = {
    {BoardRow::Equals, "ISpy_New_Test", CreatePlainISpy},
    {BoardRow::Equals, "ISpy", CreateSlotISpy<ISpyClassicBoard, cNamesLayout>},
    {BoardRow::Equals, "ISpyContour", CreateSlotISpy<ISpyContourBoard, cContoursLayout>},
    {BoardRow::Equals, "ISpyRiddle", CreateSlotISpy<ISpyRiddleBoard, cNamesLayout>},
    {BoardRow::Equals, "ISpySound", CreateSlotISpy<ISpySoundBoard, cContoursLayout>},
    {BoardRow::Equals, "Soliter", CreatePlainMinigame<CardsBoard>},
    {BoardRow::Equals, "CardsIllusion", CreatePlaceholder},
    {BoardRow::Equals, "Match3", CreatePlainMinigame<GameMatch3::Match3Board>},
    {BoardRow::Equals, "Match3Many", CreatePlainMinigame<GameMatch3::Match3ManyBoard>},
    {BoardRow::Equals, "FindDifference", CreatePlaceholder},
    {BoardRow::Equals, "TextFall", CreatePlaceholder},
    {BoardRow::Equals, "Jigsaw", CreatePlaceholder},
    {BoardRow::Equals, "NormalJigsaw", CreatePlaceholder},
    {BoardRow::Equals, "SwapPuzzle", CreatePlainMinigame<SwapPuzzleBoard>},
    {BoardRow::Equals, "WordSeek", CreatePlaceholder},
    {BoardRow::Equals, "OpticalIllusion", CreatePlaceholder},
    {BoardRow::Equals, "Trick3", CreatePlaceholder},
    {BoardRow::Equals, "CardsCFTrickBoard", CreatePlaceholder},
    {BoardRow::Equals, "RunesTrick", CreatePlaceholder},
    {BoardRow::Equals, "Trick5", CreatePlaceholder},
    {BoardRow::Equals, "Movie", CreateFromFile<MovieBoard>},
    {BoardRow::Equals, "LevelMap", CreateFromFile<levelmap::LevelMapBoard>},
    {BoardRow::Equals, "Divination", CreateFromFile<DivinationBoard>},
    {BoardRow::Equals, "ISpyDogBoard", CreateDogBoard},
};

LevelFactory::LevelFactory(BaseApp& app, const std::string& path) : app(app) {
    XmlFile file(path);
    for (XmlNode level = file.GetChild("Level"); level.IsValid(); level.Next()) {
        levels.push_back({level.GetString("name"), level.GetString("type"), level.GetString("xml_cfg_path"),
                          level.GetString("story_path"), level.GetString("level_after"), level.GetString("next_part"),
                          level.GetString("music")});
    }
}

// Also to whoever edits the game's data and keeps no log.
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
        // It has no reason to tell.
    }
    if (!board)
        Tell(app, StrFormat("Level \"%s\" of type \"%s\" cannot be built", name.c_str(), level->type.c_str()) + reason);
    return board;
}

Board LevelFactory::CreateBoard(const LevelRecord& level) {
    const BoardRow* row = FindRow(cBoards, level.type);
    return row ? row->create(app, level) : nullptr;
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
