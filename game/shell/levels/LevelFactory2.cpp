#include "game/shell/levels/LevelFactory2.h"

#include "game/boards/PlaceholderBoard.h"
#include "game/ispyplay/boards/K7ISpyMultiScreenBoard.h"
#include "game/ispyplay/boards/K7ISpyPairsBoard.h"
#include "game/ispyplay/boards/K7MiniIspyBoard.h"
#include "game/menus/movies/MovieBoard.h"
#include "game/menus/scenes/K7DivinationRoom.h"
#include "game/menus/scenes/K7MainMenu.h"
#include "game/menus/scenes/K7MinigamesBoard.h"
#include "game/minigames/cards/board/K7Divination.h"
#include "game/minigames/cards/tiles/K7Majong.h"
#include "game/minigames/match3/blocks/K7SwapBoard.h"
#include "game/minigames/match3/duel/K7Match3Turns.h"
#include "game/shell/BaseApp.h"
#include "game/shell/levels/BoardTable.h"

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
    {BoardRow::Equals, "TJ", CreatePlaceholder},
    {BoardRow::Contains, "K7ISpy", CreateISpy<K7ISpyMultiScreenBoard>, "MultiScreen"},
    {BoardRow::Contains, "K7ISpy", CreateISpy<K7MiniIspyBoard>, "Mini"},
    {BoardRow::Contains, "K7ISpy", CreateISpy<K7ISpyPairsBoard>, "Pairs"},
    {BoardRow::Contains, "K7ISpy", CreateISpy<K7ISpyBoard>},
    {BoardRow::Contains, "K7Trick", CreatePlaceholder, "RingMove"},
    {BoardRow::Contains, "K7Trick", CreatePlaceholder, "MagicFace"},
    {BoardRow::Contains, "K7Trick", CreatePlaceholder, "Parrots"},
    {BoardRow::Contains, "K7Trick", CreatePlaceholder, "Group3Items"},
    {BoardRow::Contains, "K7Trick", CreateNothing},
    {BoardRow::Contains, "K7Divination", CreateFramedPuzzle<K7Divination>},
    {BoardRow::Equals, "Maze", CreatePlaceholder},
    {BoardRow::Equals, "K7Swap", CreateFramedPuzzle<K7SwapBoard>},
    {BoardRow::Equals, "K7FindDiff", CreatePlaceholder},
    {BoardRow::Equals, "K7Match3Turns", CreateFramedPuzzle<K7Match3Turns>},
    {BoardRow::Equals, "K7JigSaw", CreatePlaceholder},
    {BoardRow::Equals, "K7Map28", CreatePlaceholder},
    {BoardRow::Equals, "K7PhotoRobot", CreatePlaceholder},
    {BoardRow::Equals, "K7Majong", CreateFramedPuzzle<K7Majong>},
    {BoardRow::Equals, "K7Fakels", CreatePlaceholder},
    {BoardRow::Equals, "K7SwapChars", CreatePlaceholder},
    {BoardRow::Equals, "K7Auction", CreatePlaceholder},
    {BoardRow::Equals, "K7SeekImages", CreatePlaceholder},
    {BoardRow::Equals, "K7SeekTexts", CreatePlaceholder},
    {BoardRow::Equals, "K7Seek", CreatePlaceholder},
    {BoardRow::Equals, "Movie", CreateMovie},
    {BoardRow::Equals, "MainMenu", CreateFromFile<K7MainMenu>},
    {BoardRow::Equals, "MinigamesBoard", CreateFromFile<K7MinigamesBoard>},
    {BoardRow::Equals, "DivinationRoom", CreateFromFile<K7DivinationRoom>},
};

Board LevelFactory2::CreateBoard(const LevelRecord& level) {
    const BoardRow* row = FindRow(cOwnBoards, level.type);
    return row ? row->create(app, level) : LevelFactory::CreateBoard(level);
}
