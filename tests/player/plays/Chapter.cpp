#include "tests/player/plays/Chapter.h"

#include "game/menus/scenes/K7DivinationRoom.h"
#include "game/menus/scenes/K7MainMenu.h"
#include "game/menus/scenes/K7MinigamesBoard.h"
#include "game/minigames/cards/fortunes/DivinationBoard.h"
#include "game/shell/screens/LoadingBoard.h"
#include "tests/player/plays/AnyLevel.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Journal.h"
#include "tests/player/plays/Menus.h"
#include "tests/player/plays/TeaGames.h"

// Through journal or loading screen.
static bool GoOnFrom(Player& player, const std::string& levelName) {
    const auto isOnTheWay = [&] { return HasLeft(player, levelName) || player.App().Journal->IsLoadingScreen(); };
    return player.WaitUntil(isOnTheWay) && PassJournal(player) &&
           player.WaitUntil([&] { return HasLeft(player, levelName) && !player.Find<LoadingBoard>(); });
}

// There is nothing to win in that room.
static bool VisitFortunes(Player& player) {
    return HearFortune(player, FortunePlace::Crystal) && ClickButton(player, "BUTTON_MAIN_MENU");
}

static bool WinAndGoOn(Player& player) {
    const std::string levelName = player.App().GetCurrentLevelName();
    return (player.Screen<DivinationBoard>() ? VisitFortunes(player) : WinLevel(player)) && GoOnFrom(player, levelName);
}

bool PressPlay(Player& player) { return PressSceneButton(player, K7MainMenu::Play) && GoOnFrom(player, "Main Menu"); }

bool PlayStoryUpTo(Player& player, const std::string& levelName) {
    while (player.App().GetCurrentLevelName() != levelName)
        if (!WinAndGoOn(player)) return false;
    return true;
}

template <class Menu> static const Menu* Enter(Player& player, K7MainMenu::Button door) {
    return PressSceneButton(player, door) && WaitForMenu(player) ? player.Screen<Menu>() : nullptr;
}

static bool WinEach(Player& player, std::vector<std::string> levelNames, bool (*start)(Player&, const std::string&)) {
    for (const std::string& levelName : levelNames)
        if (!start(player, levelName) || !WinAndGoOn(player)) return false;
    if (WaitForMenu(player) && player.Screen<LevelMenu>()) PressSceneButton(player, LevelMenu::Back);
    return WaitForMenu(player) && player.Screen<K7MainMenu>();
}

bool WinEveryMinigame(Player& player) {
    const auto* menu = Enter<K7MinigamesBoard>(player, K7MainMenu::Minigames);
    return menu && WinEach(player, menu->GetLevelNames(), StartMinigame);
}

bool WinEveryDivination(Player& player) {
    const auto* room = Enter<K7DivinationRoom>(player, K7MainMenu::DivinationRoom);
    if (!room) return false;
    std::vector<std::string> levelNames;
    for (const DivinationBtn* entry : room->GetEntries()) levelNames.push_back(entry->levelName);
    return WinEach(player, levelNames, StartDivination);
}
