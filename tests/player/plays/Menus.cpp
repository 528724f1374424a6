#include "tests/player/plays/Menus.h"

#include <algorithm>

#include "framework/ui/controls/EditWidget.h"
#include "game/menus/dialogs/PlayerNameDialog.h"
#include "game/menus/scenes/K7DivinationRoom.h"
#include "game/menus/scenes/K7MainMenu.h"
#include "game/menus/scenes/K7MinigamesBoard.h"
#include "platform/window/Keys.h"
#include "tests/player/plays/Boards.h"

bool WaitForMenu(Player& player) {
    auto isReady = [&] {
        const auto* menu = player.Screen<SceneMenu>();
        return menu && !menu->updatePaused && menu->TakesClicks() && !player.Find<LayoutDialog>();
    };
    // The main menu may still open a dialog in the next step.
    return player.WaitUntil(isReady) && !player.WaitUntil([&] { return !isReady(); }, 0.02f);
}

bool GiveFirstName(Player& player, const std::string& name) {
    auto* dialog = player.WaitFor<PlayerNameDialog>();
    if (!dialog || !player.WaitUntil([&] { return !dialog->IsSliding(); })) return false;
    player.Key(platform::KeyEnd);
    for (size_t left = player.Find<Lumo::EditWidget>()->GetTextUtf8().size(); left > 0; --left)
        player.Key(platform::KeyBackspace);
    player.Type(name);
    return ClickButton(player, "BUTTON_OK") && WaitForMenu(player);
}

bool PressSceneButton(Player& player, int id) {
    const std::optional<Point> spot = WaitForMenu(player) ? player.Screen<SceneMenu>()->FindSpotOf(id) : std::nullopt;
    if (spot) player.Click(*spot);
    return spot.has_value();
}

template <class Menu> static Menu* EnterMenu(Player& player, K7MainMenu::Button door) {
    if (WaitForMenu(player) && player.Screen<K7MainMenu>()) PressSceneButton(player, door);
    return WaitForMenu(player) ? player.Screen<Menu>() : nullptr;
}

static bool StartEntry(Player& player, int id, const std::string& levelName) {
    return PressSceneButton(player, id) && player.App().GetCurrentLevelName() == levelName;
}

bool StartMinigame(Player& player, const std::string& levelName) {
    const auto* menu = EnterMenu<K7MinigamesBoard>(player, K7MainMenu::Minigames);
    if (!menu) return false;
    const std::vector<std::string>& names = menu->GetLevelNames();
    const auto entry = std::ranges::find(names, levelName);
    return entry != names.end() && StartEntry(player, int(entry - names.begin()), levelName);
}

bool StartDivination(Player& player, const std::string& levelName) {
    const auto* room = EnterMenu<K7DivinationRoom>(player, K7MainMenu::DivinationRoom);
    if (!room) return false;
    const auto entry = std::ranges::find(room->GetEntries(), levelName, &DivinationBtn::levelName);
    return entry != room->GetEntries().end() && StartEntry(player, (*entry)->id, levelName);
}
