#include <gtest/gtest.h>

#include "game/boards/BaseBoard.h"
#include "game/graphic/pictures/AppImage.h"
#include "tests/player/Player.h"
#include "tests/player/plays/Journal.h"

// A level of a type that has no puzzle is passed with a click.
class PassedLevel : public testing::Test {
protected:
    PassedLevel() {
        game.Append("levels.xml",
                    R"(<Level name="One" type="Maze" level_after="Two"/><Level name="Two" type="Maze"/>)");
    }
    static bool PlaysOnToTheSecond(Player& player) {
        player.Wait(25);  // meanwhile the second one is built
        player.Click({500, 400});
        return player.WaitFor<K7Journal>() && PassJournal(player) && player.App().GetCurrentLevelName() == "Two";
    }

    SampleGame game;
};

TEST_F(PassedLevel, IsStillCompletedAtTheNextStart) {
    {
        Player player(game, {.level = "One"});
        EXPECT_TRUE(PlaysOnToTheSecond(player));
    }
    Player player(game, {.level = "Two"});
    EXPECT_TRUE(player.App().Profiles->GetCurrent().IsLevelCompleted("One"));
    EXPECT_FALSE(player.App().Profiles->GetCurrent().IsLevelCompleted("Two"));
}

TEST_F(PassedLevel, LeadsOnWhileTheLoaderThreadWorks) {
    Player player(game, {.level = "One", .waitsForLoader = false});
    EXPECT_TRUE(PlaysOnToTheSecond(player));
}

TEST_F(PassedLevel, PausesWithoutTheFocusAndShowsOnBothRoads) {
    for (bool is3D : {true, false}) {
        Player player(game, {.level = "One", .is3D = is3D});
        EXPECT_EQ(player.App().Is3DAccelerated(), is3D);
        player.Wait(3);
        player.KeepFrame(is3D ? "passed-level-3d" : "passed-level-2d");
        player.TakeFocus();
        EXPECT_TRUE(player.Screen<BaseBoard>()->IsPaused());
    }
}

TEST_F(PassedLevel, ThePointerIsWhereThePlayerPutIt) {
    Player player(game, {.level = "One"});
    for (Point at : {Point{0, 0}, Point{333, 401}, Point{1023, 767}}) {
        player.Move(at);
        EXPECT_EQ(Point(player.App().widgetManager->lastMouseX, player.App().widgetManager->lastMouseY), at);
    }
}

TEST_F(PassedLevel, AMissingPictureIsToldOnce) {
    game.Remove("interface/dialog.png");
    Player player(game, {.level = "One"});
    EXPECT_EQ(player.TakeErrors(), "interface/dialog: the picture cannot be loaded\n"
                                   "levels.xml: the game has no puzzle of type \"Maze\" for \"One\"\n");
    LoadAppImageDefault("interface/dialog");
    EXPECT_EQ(player.TakeErrors(), "");
}
