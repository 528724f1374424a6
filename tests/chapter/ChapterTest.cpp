#include "tests/player/plays/Chapter.h"

#include <gtest/gtest.h>

#include <map>

#include "game/boards/PlaceholderBoard.h"
#include "tests/player/plays/Menus.h"

namespace {

// Between them, the two builds play the chapter on both kinds of screen.
#ifdef __SANITIZE_ADDRESS__
constexpr bool cIs3D = false;
#else
constexpr bool cIs3D = true;
#endif

class Chapter : public testing::Test {
protected:
    void Start(Sitting sitting = {}) {
        player.reset();
        sitting.is3D = cIs3D;
        sitting.drawEvery = std::getenv("ORVESSA_FRAMES") ? 20 : 400;
        if (std::getenv("ORVESSA_FRAMES")) sitting.onFrame = [this](double) { KeepNewSight(); };
        player = std::make_unique<Player>(game, sitting);
    }

    // Every screen as it opens, when it has been played for a while, and when it is won.
    void KeepNewSight() {
        const BaseBoard* board = player ? player->Screen<BaseBoard>() : nullptr;
        if (!board) return;
        const std::string level = player->App().GetCurrentLevelName();
        const char* stage = board->IsLevelFinished() ? " 3 end" : board->IsReadyForInput() ? " 2 play" : " 1 start";
        if (++framesSeen[level + stage] == (board->IsReadyForInput() && !board->IsLevelFinished() ? 25 : 5))
            player->KeepFrame(level + stage);
    }

    std::string Where() { return "stuck in " + player->App().GetCurrentLevelName(); }
    bool IsCompleted(const std::string& level) { return player->App().Profiles->GetCurrent().IsLevelCompleted(level); }

    SampleGame game;
    std::unique_ptr<Player> player;
    std::map<std::string, int> framesSeen;
};

}

TEST_F(Chapter, IsPlayedFromTheFirstStartToTheLastGame) {
    Start({.commandLine = ""});
    ASSERT_TRUE(GiveFirstName(*player, "Wren"));
    ASSERT_TRUE(PressPlay(*player) && PlayStoryUpTo(*player, "Tea House")) << Where();
    EXPECT_EQ(player->TakeErrors(), "");

    Start({.seed = 2});
    ASSERT_TRUE(PressPlay(*player));
    EXPECT_EQ(player->App().GetCurrentLevelName(), "Tea House");
    ASSERT_TRUE(PlayStoryUpTo(*player, "Main Menu")) << Where();
    for (std::string level = "INTRO_MOVIE"; level != "Main Menu"; level = player->App().Factory->GetLevelAfter(level))
        EXPECT_TRUE(IsCompleted(level)) << level;

    ASSERT_TRUE(WinEveryMinigame(*player)) << Where();
    ASSERT_TRUE(WinEveryDivination(*player)) << Where();
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(Chapter, HasNoLevelThatDoesNotOpen) {
    Start({.commandLine = "-nologo -developer"});
    for (const LevelRecord& level : std::vector(player->App().Factory->GetLevels())) {
        Start({.level = level.name, .commandLine = "-nologo -developer"});
        player->Wait(2);
        player->KeepFrame(level.name + " 0 opened");
        EXPECT_EQ(player->App().GetCurrentLevelName(), level.name);
        EXPECT_FALSE(player->Screen<PlaceholderBoard>()) << level.name;
        EXPECT_EQ(player->TakeErrors(), "") << level.name;
    }
}

TEST_F(Chapter, BeginsWhileTheLoaderThreadWorksAlongside) {
    Start({.waitsForLoader = false});
    ASSERT_TRUE(GiveFirstName(*player, "Wren"));
    EXPECT_TRUE(PressPlay(*player) && PlayStoryUpTo(*player, "Fish Market")) << Where();
}
