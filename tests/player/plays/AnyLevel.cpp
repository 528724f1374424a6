#include "tests/player/plays/AnyLevel.h"

#include <random>

#include "framework/ui/controls/Dialog.h"
#include "game/boards/dialogs/BoardDialog.h"
#include "game/menus/dialogs/LayoutDialog.h"
#include "game/menus/movies/MovieBoard.h"
#include "game/minigames/cards/board/K7Divination.h"
#include "game/minigames/cards/pairs/CardsBoard.h"
#include "game/minigames/cards/tiles/K7Majong.h"
#include "game/minigames/match3/duel/K7Match3Turns.h"
#include "game/minigames/match3/plain/Match3Board.h"
#include "game/minigames/swaps/blocks/K7SwapBoard.h"
#include "game/minigames/swaps/picture/SwapPuzzleBoard.h"
#include "game/search/boards/ISpyBaseBoard.h"
#include "game/search/dog/ISpyDogBoard.h"
#include "platform/window/Keys.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Divination.h"
#include "tests/player/plays/Journal.h"
#include "tests/player/plays/MatchThree.h"
#include "tests/player/plays/Search.h"
#include "tests/player/plays/Swaps.h"
#include "tests/player/plays/TeaGames.h"
#include "tests/player/plays/WatchFilm.h"

namespace {

struct Play {
    bool (*fits)(Player&);
    bool (*win)(Player&);
    void (*move)(Player&) = nullptr;
};

template <class Kind> bool Shows(Player& player) { return player.Screen<Kind>(); }

constexpr Play cPlays[] = {
    {Shows<ISpyBaseBoard>, WinSearch, [](Player& player) { MakeSearchMove(player); }},
    {Shows<ISpyDogBoard>, WinSearch},
    {Shows<mirela2::MovieBoard>, WatchFilm},
    {Shows<K7Divination>, WinDivination},
    {Shows<K7Majong>, WinTiles},
    {Shows<CardsBoard>, WinSolitaire},
    {Shows<GameMatch3::Match3Board>, WinMatchThree, [](Player& player) { MakeMatchThreeMove(player); }},
    {Shows<K7Match3Turns>, WinDuel},
    {Shows<K7SwapBoard>, WinBlockSwap},
    {Shows<SwapPuzzleBoard>, WinPictureSwap},
};

const Play* FindPlay(Player& player) {
    for (const Play& play : cPlays)
        if (play.fits(player)) return &play;
    return nullptr;
}

bool IsDialogUp(Player& player) {
    return player.Find<LayoutDialog>() || player.Find<BoardDialog>() || player.Find<Lumo::Dialog>();
}

}

bool CanWinLevel(Player& player) { return FindPlay(player); }

bool WinLevel(Player& player) {
    const Play* play = FindPlay(player);
    return play && play->win(player);
}

void MakeGoodMove(Player& player) {
    const Play* play = FindPlay(player);
    const BaseBoard* board = player.Screen<BaseBoard>();
    if (play && play->move && board->IsReadyForInput() && !board->IsLevelFinished()) play->move(player);
}

bool HasLeft(Player& player, const std::string& level) {
    return player.App().shutdown || player.App().GetCurrentLevelName() != level;
}

// It clicks at random and does not go by labels, which may be lost with a file.
bool LeaveLevel(Player& player, const std::string& level) {
    constexpr int mostTries = 1500;
    std::minstd_rand chance;
    const auto clickAnywhere = [&] {
        player.Click({int(chance() % player.App().width), int(chance() % player.App().height)});
    };
    for (int i = 0; i < mostTries; ++i) {
        if (player.WaitUntil([&] { return HasLeft(player, level); }, 0.1f)) return true;
        if (player.App().IsJournalShown() && FindButtonsInReach(player).empty()) {  // no dialog lies over it
            if (!CloseJournal(player)) return false;
            continue;
        }
        if (IsDialogUp(player)) {
            player.Type("a");  // it may ask for a name
            const std::vector<Point> buttons = FindButtonsInReach(player);
            buttons.empty() ? clickAnywhere() : player.Click(buttons[chance() % buttons.size()]);
            continue;
        }
        if (player.Screen<BaseBoard>() && !ClickThrough(player)) return false;
        player.Key(platform::KeyEscape);
        clickAnywhere();
    }
    return false;
}

std::vector<Point> FindButtonsInReach(Player& player) {
    std::vector<Point> places;
    player.Find<Lumo::ButtonWidget>([&](Lumo::ButtonWidget& button) {
        const Point middle = Player::CenterOf(button);
        if (player.App().widgetManager->GetWidgetAt(middle.x, middle.y) == &button) places.push_back(middle);
        return false;
    });
    return places;
}
