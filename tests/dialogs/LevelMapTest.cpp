#include <gmock/gmock.h>

#include "game/shell/map/LevelMapBoard.h"
#include "tests/dialogs/PressLabel.h"

TEST(LevelMap, PagesOpenWithTheLevelsBeforeThem) {
    SampleGame game;
    game.Append("levels.xml", R"(<Level name="b" next_part="b2"/><Level name="b2" next_part="b"/>)");
    Player player(game, {.level = "LEVEL MAP"});
    const std::vector<levelmap::Spread> spreads{
        {{"a"}, {"b"}}, {{"c", "", {"b"}}, {"d", "", {"c"}}}, {{"e", "", {"d"}}}};
    const struct {
        std::vector<std::string> completed;
        std::string open;
        int newest;
    } cases[] = {{{}, "ab", 0},
                 {{"a", "b"}, "ab", 0},
                 {{"a", "b", "b2"}, "abc", 1},
                 {{"b", "b2", "d"}, "ab", 0},
                 {{"a", "b", "b2", "c"}, "abcd", 1},
                 {{"a", "b", "b2", "c", "d"}, "abcde", 2}};
    for (const auto& one : cases) {
        PlayerProfile somebody;
        for (const std::string& level : one.completed) somebody.MarkLevelCompleted(level);
        const levelmap::Progress progress(somebody, *player.App().Factory, spreads);
        std::string open;
        for (const levelmap::Spread& spread : spreads)
            for (const levelmap::LevelDesc& page : spread) open += progress.IsLevelLocked(page) ? "" : page.name;
        EXPECT_EQ(open, one.open);
        EXPECT_EQ(progress.GetNewestSpread(), one.newest) << one.open;
    }
}

TEST(LevelMap, StartsWhatIsOpenAndNothingElse) {
    SampleGame game;
    {
        Player before(game, {.level = "LEVEL MAP"});
        for (const char* level : {"INTRO_MOVIE", "Chart Room"})
            before.App().Profiles->GetCurrent().MarkLevelCompleted(level);
    }
    Player player(game, {.level = "LEVEL MAP"});
    const Point leftPage{597, 340}, rightPage{847, 340}, large{228, 300};
    const auto* map = player.WaitFor<levelmap::LevelMapBoard>();
    player.Wait(3);
    EXPECT_EQ(map->GetSpreadIndex(), 1);
    player.Click(rightPage);
    player.Click(large);
    player.Wait(1);
    player.KeepFrame("map-locked");
    ASSERT_EQ(map->GetSelected()->name, "Tide Pools");

    player.Click({690, 152});
    player.Wait(1);
    player.KeepFrame("map-clue");
    EXPECT_EQ(map->GetSelected()->name, "Chart Room");
    player.Click({560, 152});
    ASSERT_TRUE(PressLabel(player, "Back"));
    player.Click(leftPage);
    EXPECT_EQ(map->GetSelected()->name, "INTRO_MOVIE");
    player.Click(rightPage);
    player.Wait(1);
    player.KeepFrame("map-completed");
    player.Click(large);
    EXPECT_TRUE(player.WaitUntil([&] { return player.App().GetCurrentLevelName() == "Chart Room"; }));
    EXPECT_EQ(player.TakeErrors(), "");
}

TEST(LevelMap, AClickOnAPageCountsBeforeThePictureUnderIt) {
    SampleGame game;
    game.Replace("minigames/LevelMap/level.xml", R"(x="228" y="300")", R"(x="847" y="340")");
    Player player(game, {.level = "LEVEL MAP"});
    player.Wait(3);
    player.Click({847, 340});
    EXPECT_TRUE(player.WaitUntil([&] { return player.App().GetCurrentLevelName() == "Chart Room"; }));
}

TEST(LevelMap, OpensTheMenuWhenAnotherWindowComesToTheFront) {
    SampleGame game;
    Player player(game, {.level = "LEVEL MAP"});
    player.Wait(3);
    player.TakeFocus();
    player.GiveFocus();
    player.Wait(1);
    player.KeepFrame("map-menu");
    ASSERT_TRUE(PressLabel(player, "Resume"));
    ASSERT_TRUE(PressLabel(player, "Main menu"));
    EXPECT_EQ(player.App().GetCurrentLevelName(), "Main Menu");
}

TEST(LevelMap, CanBeLeftWithoutItsFile) {
    SampleGame game;
    game.Remove("minigames/LevelMap/level.xml");
    Player player(game, {.level = "LEVEL MAP"});
    player.Wait(3);
    player.Click({228, 300});
    ASSERT_TRUE(PressLabel(player, "Main menu"));
    EXPECT_EQ(player.App().GetCurrentLevelName(), "Main Menu");
}
