#include <gmock/gmock.h>

#include "framework/app/basics/Helpers.h"
#include "game/search/boards/K7ISpyBoard.h"
#include "game/search/tasks/K7TaskShower.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Search.h"

class SearchLevel : public testing::TestWithParam<const char*> {
protected:
    SampleGame game;
};

TEST_P(SearchLevel, IsWonByMouse) {
    const std::string level = GetParam();
    Player player(game, {.level = level});
    ASSERT_TRUE(ClickThrough(player));
    player.Move({500, 300});
    player.Wait(1);
    player.KeepFrame(level + " start");
    for (int move = 0; move < 9; ++move) MakeSearchMove(player);
    player.KeepFrame(level + " later");
    EXPECT_TRUE(WinSearch(player));
    EXPECT_TRUE(player.App().Profiles->GetCurrent().IsLevelCompleted(level));
    EXPECT_EQ(player.TakeErrors(), "");
}

TEST_P(SearchLevel, HasNamesThatFitTheirCells) {
    Player player(game, {.level = GetParam()});
    const auto* list = dynamic_cast<K7TaskShower*>(&player.WaitFor<K7ISpyBoard>()->GetTaskPanel());
    if (!list) return;
    for (const ispy::TaskData& task : list->GetTasks())
        EXPECT_TRUE(task.hidden || list->Fits(task)) << list->TaskText(task);
}

INSTANTIATE_TEST_SUITE_P(Sample, SearchLevel,
                         testing::Values("Chart Room", "Old Lighthouse", "Shadows on the Chart", "Through the Lens",
                                         "Fish Market", "Market Day", "Rope Loft", "Loose Ends", "Under the Rafters",
                                         "Oswin's Boat"));

// Nobody aims at the iron of a horseshoe.
TEST(Reach, HoldsWhatAThingSurrounds) {
    SampleGame game;
    for (const auto& [name, thing] : {std::pair("Shadows on the Chart", "horseshoe"), {"Old Lighthouse", "lifebuoy"}}) {
        Player player(game, {.level = name});
        const ispy::Level& level = player.WaitFor<K7ISpyBoard>()->GetLevel();
        const Rect place = level.FindLayer(thing)->GetRect();
        EXPECT_EQ(level.ObjectAt(place.x + place.width / 2, place.y + place.height / 2), level.FindObject(thing));
    }
}

class MainScene : public SearchLevel {};

TEST_P(MainScene, IsWonByFollowingHints) {
    Player player(game, {.level = GetParam(), .drawEvery = 500});
    EXPECT_TRUE(WinSearchByHints(player));
}

TEST_P(MainScene, IsWonWhileTheLoaderThreadBuildsTheNext) {
    game.Append("levels.xml", R"(<Level name="After" type="K7ISpy" xml_cfg_path="levels/chart_room.xml"/>)");
    game.Replace("levels.xml", GetParam() == std::string("Chart Room") ? "\"Fish Market\"/>" : "\"ENDING_MOVIE\"/>",
                 "\"After\"/>");
    Player player(game, {.level = GetParam(), .drawEvery = 200, .waitsForLoader = false});
    EXPECT_TRUE(WinSearch(player));
}

INSTANTIATE_TEST_SUITE_P(Sample, MainScene, testing::Values("Chart Room", "Old Lighthouse"));

class LongSearch : public SearchLevel {};

TEST_P(LongSearch, CanStillBeWonAfterWildClicks) {
    Player player(game, {.level = GetParam(), .seed = 5, .drawEvery = 200});
    ASSERT_TRUE(ClickThrough(player));
    for (int move = 0; move < 14 && !player.Screen<K7ISpyBoard>()->IsLevelFinished(); ++move) {
        MakeSearchMove(player);
        for (int click = 0; click < 25; ++click) {
            const auto anywhere = [] { return Point{Rand(840), Rand(768)}; };
            Rand(4) == 0 ? player.Drag(anywhere(), anywhere())
                         : player.Click(anywhere(), Rand(8) ? Player::Left : Player::Right);
        }
        player.Wait(2);
        ClickThrough(player);
    }
    EXPECT_TRUE(WinSearch(player) || player.App().Profiles->GetCurrent().IsLevelCompleted(GetParam()));
}

INSTANTIATE_TEST_SUITE_P(Sample, LongSearch,
                         testing::Values("Chart Room", "Old Lighthouse", "Fish Market", "Rope Loft"));
