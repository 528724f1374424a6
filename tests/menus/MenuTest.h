#pragma once
#include <gmock/gmock.h>

#include <optional>

#include "game/menus/scenes/K7MainMenu.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Menus.h"

// The sample's menus. The levels that they start are stand-ins, which a click completes.
class MenuTest : public testing::Test {
protected:
    static constexpr char cMainMeta[] = "interface/main_menu_meta.xml";

    MenuTest() {
        std::string levels = StandIn("Tea House", "Tide Pools") + StandIn("Tide Pools", "Main Menu");
        for (const char* name : {"Low Tide", "Patience", "The Fairway"}) levels += StandIn(name, "");
        game.Write("levels.xml", levels + game.Read("levels.xml"));
    }

    void Start(Sitting sitting = {}) {
        sitting.drawEvery = 200;
        player.emplace(game, sitting);
    }
    [[nodiscard]] bool StartAs(const std::string& name) {
        Start();
        return GiveFirstName(*player, name);
    }

    // Saves a player for the next start.
    void Prepare(const std::string& name, const std::vector<std::string>& completed = {}) {
        Start({.level = "Patience"});
        PlayerProfile& profile = player->App().Profiles->GetCurrent();
        profile.SetName(name);
        for (const std::string& level : completed) profile.MarkLevelCompleted(level);
        player.reset();
    }

    [[nodiscard]] bool PassStandIn() {
        if (!ClickThrough(*player)) return false;
        const std::string level = Where();
        player->Click({512, 300});
        return player->WaitUntil([&] { return player->App().GetCurrentBoardName() != level; });
    }

    std::filesystem::path GetPlayersFolder() const {
        return game.path / "home/Vantrel/The Ninth Lantern of Valdoran/profiles";
    }
    K7MainMenu& Main() { return *player->Screen<K7MainMenu>(); }
    SceneMenu& Menu() { return *player->Screen<SceneMenu>(); }
    std::string Where() { return player->App().GetCurrentLevelName(); }

    SampleGame game;
    std::optional<Player> player;

private:
    static std::string StandIn(const std::string& name, const std::string& after) {
        return "<Level name='" + name + "' type='TJ' level_after='" + after + "'/>";
    }
};
