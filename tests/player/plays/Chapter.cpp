#include "tests/player/plays/Chapter.h"

#include "game/menus/scenes/K7DivinationRoom.h"
#include "game/menus/scenes/K7MainMenu.h"
#include "game/menus/scenes/K7MinigamesBoard.h"
#include "game/minigames/cards/fortunes/DivinationBoard.h"
#include "game/shell/screens/LoadingBoard.h"
#include "tests/player/plays/AnyLevel.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Divination.h"
#include "tests/player/plays/Journal.h"
#include "tests/player/plays/Menus.h"
#include "tests/player/plays/TeaGames.h"

// Through journal or loading screen.
static bool GoOnFrom(Player& player, const std::string& levelName) {
    const auto isOnTheWay = [&] { return HasLeft(player, levelName) || player.App().Journal->IsLoadingScreen(); };
    return player.WaitUntil(isOnTheWay) && PassJournal(player) &&
           player.WaitUntil([&] { return HasLeft(player, levelName) && !player.Find<LoadingBoard>(); });
}

static bool PlayAndGoOn(Player& player, bool (*play)(Player&)) {
    const std::string levelName = player.App().GetCurrentLevelName();
    return play(player) && GoOnFrom(player, levelName);
}

bool PressPlay(Player& player) { return PressSceneButton(player, K7MainMenu::Play) && GoOnFrom(player, "Main Menu"); }

bool PlayStoryUpTo(Player& player, const std::string& levelName) {
    while (player.App().GetCurrentLevelName() != levelName)
        if (!PlayAndGoOn(player, WinLevel)) return false;
    return true;
}

template <class Menu> static const Menu* Enter(Player& player, K7MainMenu::Button door) {
    return PressSceneButton(player, door) && WaitForMenu(player) ? player.Screen<Menu>() : nullptr;
}

static bool GoBack(Player& player) {
    if (WaitForMenu(player) && player.Screen<LevelMenu>()) PressSceneButton(player, LevelMenu::Back);
    return WaitForMenu(player) && player.Screen<K7MainMenu>();
}

// In the room of fortunes there is nothing to win.
static bool PlayMinigame(Player& player) {
    if (!player.Screen<DivinationBoard>()) return WinLevel(player);
    return HearFortune(player, FortunePlace::Crystal) && ClickButton(player, "BUTTON_MAIN_MENU");
}

bool WinEveryMinigame(Player& player) {
    const auto* menu = Enter<K7MinigamesBoard>(player, K7MainMenu::Minigames);
    if (!menu) return false;
    for (const std::string& levelName : std::vector(menu->GetLevelNames()))
        if (!StartMinigame(player, levelName) || !PlayAndGoOn(player, PlayMinigame)) return false;
    return GoBack(player);
}

bool WinEveryDivination(Player& player) {
    const auto* room = Enter<K7DivinationRoom>(player, K7MainMenu::DivinationRoom);
    if (!room) return false;
    std::vector<std::string> levelNames;
    for (const DivinationBtn* entry : room->GetEntries()) levelNames.push_back(entry->levelName);
    for (const std::string& levelName : levelNames)
        if (!StartDivination(player, levelName) || !PlayDivination(player) || !CloseReading(player)) return false;
    return GoBack(player);
}
