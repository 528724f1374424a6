#include "game/shell/levels/LevelFactory2.h"

#include <span>

#include "game/boards/UnknownPuzzleBoard.h"
#include "game/menus/movies/MovieBoard.h"
#include "game/menus/movies/flash/MovieBoard.h"
#include "game/menus/scenes/K7DivinationRoom.h"
#include "game/menus/scenes/K7MainMenu.h"
#include "game/menus/scenes/K7MinigamesBoard.h"
#include "game/minigames/cards/board/K7Divination.h"
#include "game/minigames/cards/fortunes/DivinationBoard.h"
#include "game/minigames/cards/pairs/CardsBoard.h"
#include "game/minigames/cards/tiles/K7Majong.h"
#include "game/minigames/match3/duel/K7Match3Turns.h"
#include "game/minigames/match3/plain/Match3ManyBoard.h"
#include "game/minigames/swaps/blocks/K7SwapBoard.h"
#include "game/minigames/swaps/picture/SwapPuzzleBoard.h"
#include "game/search/boards/ISpyBaseBoard.h"
#include "game/search/boards/K7ISpyMultiScreenBoard.h"
#include "game/search/boards/K7ISpyPairsBoard.h"
#include "game/search/boards/K7MiniIspyBoard.h"
#include "game/search/dog/ISpyDogBoard.h"
#include "game/search/generic/ISpyClassicBoard.h"
#include "game/search/generic/ISpyContourBoard.h"
#include "game/search/generic/ISpyRiddleBoard.h"
#include "game/search/generic/ISpySoundBoard.h"
#include "game/shell/BaseApp.h"
#include "game/shell/map/LevelMapBoard.h"

// Which board belongs to a level's type. This game's own boards come first, then the general ones; in each table the
// first row that fits wins.

// One row of a factory's table.
struct BoardRow {
    enum Match { Equals, Contains };
    using Creator = Board (*)(BaseApp& app, const LevelRecord& level);

    Match match;
    const char* keyword;
    Creator create;
    const char* detail = "";  // must be in the type as well

    bool Fits(const std::string& type) const {
        return match == Equals ? type == keyword
                               : type.find(keyword) != std::string::npos && type.find(detail) != std::string::npos;
    }
};

// The first row that fits a level's type; null when none does.
static const BoardRow* FindRow(std::span<const BoardRow> table, const std::string& type) {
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
    auto board = std::make_unique<Puzzle>(app, level.story_path);
    board->LoadInterface(level.xml_cfg_path);
    return board;
}

template <class Search> static Board CreateISpy(BaseApp& app, const LevelRecord& level) {
    auto board = std::make_unique<Search>(app, level.story_path);
    board->LoadLevel(level.type, level.xml_cfg_path, Search::cInterfacePath);
    return board;
}

static Board CreateMovie(BaseApp& app, const LevelRecord& level) {
    return std::make_unique<mirela2::MovieBoard>(app, level.xml_cfg_path, level.story_path);
}

static Board CreateNothing(BaseApp&, const LevelRecord&) { return nullptr; }

static constexpr BoardRow cOwnBoards[] = {
    {BoardRow::Equals, "TJ", CreateUnknownPuzzle},
    {BoardRow::Contains, "K7ISpy", CreateISpy<K7ISpyMultiScreenBoard>, "MultiScreen"},
    {BoardRow::Contains, "K7ISpy", CreateISpy<K7MiniIspyBoard>, "Mini"},
    {BoardRow::Contains, "K7ISpy", CreateISpy<K7ISpyPairsBoard>, "Pairs"},
    {BoardRow::Contains, "K7ISpy", CreateISpy<K7ISpyBoard>},
    {BoardRow::Contains, "K7Trick", CreateUnknownPuzzle, "RingMove"},
    {BoardRow::Contains, "K7Trick", CreateUnknownPuzzle, "MagicFace"},
    {BoardRow::Contains, "K7Trick", CreateUnknownPuzzle, "Parrots"},
    {BoardRow::Contains, "K7Trick", CreateUnknownPuzzle, "Group3Items"},
    {BoardRow::Contains, "K7Trick", CreateNothing},
    {BoardRow::Contains, "K7Divination", CreateFramedPuzzle<K7Divination>},
    {BoardRow::Equals, "Maze", CreateUnknownPuzzle},
    {BoardRow::Equals, "K7Swap", CreateFramedPuzzle<K7SwapBoard>},
    {BoardRow::Equals, "K7FindDiff", CreateUnknownPuzzle},
    {BoardRow::Equals, "K7Match3Turns", CreateFramedPuzzle<K7Match3Turns>},
    {BoardRow::Equals, "K7JigSaw", CreateUnknownPuzzle},
    {BoardRow::Equals, "K7Map28", CreateUnknownPuzzle},
    {BoardRow::Equals, "K7PhotoRobot", CreateUnknownPuzzle},
    {BoardRow::Equals, "K7Majong", CreateFramedPuzzle<K7Majong>},
    {BoardRow::Equals, "K7Fakels", CreateUnknownPuzzle},
    {BoardRow::Equals, "K7SwapChars", CreateUnknownPuzzle},
    {BoardRow::Equals, "K7Auction", CreateUnknownPuzzle},
    {BoardRow::Equals, "K7SeekImages", CreateUnknownPuzzle},
    {BoardRow::Equals, "K7SeekTexts", CreateUnknownPuzzle},
    {BoardRow::Equals, "K7Seek", CreateUnknownPuzzle},
    {BoardRow::Equals, "Movie", CreateMovie},
    {BoardRow::Equals, "MainMenu", CreateFromFile<K7MainMenu>},
    {BoardRow::Equals, "MinigamesBoard", CreateFromFile<K7MinigamesBoard>},
    {BoardRow::Equals, "DivinationRoom", CreateFromFile<K7DivinationRoom>},
};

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

static constexpr BoardRow cGeneralBoards[] = {
    {BoardRow::Equals, "ISpy_New_Test", CreatePlainISpy},
    {BoardRow::Equals, "ISpy", CreateSlotISpy<ISpyClassicBoard, cNamesLayout>},
    {BoardRow::Equals, "ISpyContour", CreateSlotISpy<ISpyContourBoard, cContoursLayout>},
    {BoardRow::Equals, "ISpyRiddle", CreateSlotISpy<ISpyRiddleBoard, cNamesLayout>},
    {BoardRow::Equals, "ISpySound", CreateSlotISpy<ISpySoundBoard, cContoursLayout>},
    {BoardRow::Equals, "Soliter", CreatePlainMinigame<CardsBoard>},
    {BoardRow::Equals, "CardsIllusion", CreateUnknownPuzzle},
    {BoardRow::Equals, "Match3", CreatePlainMinigame<GameMatch3::Match3Board>},
    {BoardRow::Equals, "Match3Many", CreatePlainMinigame<GameMatch3::Match3ManyBoard>},
    {BoardRow::Equals, "FindDifference", CreateUnknownPuzzle},
    {BoardRow::Equals, "TextFall", CreateUnknownPuzzle},
    {BoardRow::Equals, "Jigsaw", CreateUnknownPuzzle},
    {BoardRow::Equals, "NormalJigsaw", CreateUnknownPuzzle},
    {BoardRow::Equals, "SwapPuzzle", CreatePlainMinigame<SwapPuzzleBoard>},
    {BoardRow::Equals, "WordSeek", CreateUnknownPuzzle},
    {BoardRow::Equals, "OpticalIllusion", CreateUnknownPuzzle},
    {BoardRow::Equals, "Trick3", CreateUnknownPuzzle},
    {BoardRow::Equals, "CardsCFTrickBoard", CreateUnknownPuzzle},
    {BoardRow::Equals, "RunesTrick", CreateUnknownPuzzle},
    {BoardRow::Equals, "Trick5", CreateUnknownPuzzle},
    {BoardRow::Equals, "Movie", CreateFromFile<MovieBoard>},
    {BoardRow::Equals, "LevelMap", CreateFromFile<levelmap::LevelMapBoard>},
    {BoardRow::Equals, "Divination", CreateFromFile<DivinationBoard>},
    {BoardRow::Equals, "ISpyDogBoard", CreateDogBoard},
};

Board LevelFactory2::CreateBoard(const LevelRecord& level) {
    const BoardRow* row = FindRow(cOwnBoards, level.type);
    return row ? row->create(app, level) : LevelFactory::CreateBoard(level);
}

Board LevelFactory::CreateBoard(const LevelRecord& level) {
    const BoardRow* row = FindRow(cGeneralBoards, level.type);
    return row ? row->create(app, level) : nullptr;
}
