#include <gmock/gmock.h>

#include <regex>

#include "game/boards/BaseBoard.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/menus/GameMenuBoard.h"
#include "game/search/boards/ISpyBaseBoard.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Search.h"

struct LevelFiles {
    const char *name, *scene, *layout;
};
static void PrintTo(const LevelFiles& level, std::ostream* out) { *out << level.name; }

// The searches without a play frame.
class PlainLevel : public testing::TestWithParam<LevelFiles> {
protected:
    // Past its tutorial.
    void Start() {
        player.emplace(game, Sitting{.level = name, .drawEvery = 100});
        ClickThrough(*player);
        player->Wait(3);
        if (IsShown()) ClickThrough(*player);
    }
    bool IsShown() { return player->App().GetCurrentLevelName() == name; }
    bool IsWon() { return player->App().Profiles->GetCurrent().IsLevelCompleted(name); }

    const std::string name = GetParam().name, scene = std::string("levels/") + GetParam().scene,
                      layout = std::string("interface/") + GetParam().layout + ".xml";
    SampleGame game;
    std::optional<Player> player;
};

TEST_P(PlainLevel, IsWonByMouse) {
    Start();
    player->Wait(1);
    player->KeepFrame(name + " start");
    if (player->Screen<ISpyBaseBoard>())
        for (int move = 0; move < 3; ++move) MakeSearchMove(*player);
    else player->Wait(7);
    player->Wait(0.2f);
    player->KeepFrame(name + " later");
    EXPECT_FALSE(IsWon());
    EXPECT_THAT(player->TakeErrors(), "");
    EXPECT_TRUE(WinSearch(*player));
    EXPECT_TRUE(IsWon());
}

TEST_P(PlainLevel, HasButtonsForHelpAndForTheWayOut) {
    Start();
    ASSERT_TRUE(ClickButton(*player, "BUTTON_HELP"));
    EXPECT_TRUE(player->WaitFor<TutorialSequence>(1));
    player->Wait(1.5f);
    player->KeepFrame(name + " help");
    ASSERT_TRUE(ClickThrough(*player));
    ASSERT_TRUE(ClickButton(*player, "BUTTON_MENU"));
    EXPECT_TRUE(player->WaitFor<GameMenuBoard>(1));
}

TEST_P(PlainLevel, IsLeftUnwonWhenItsScriptsAreGone) {
    game.Write(scene + "_meta.xml", "");
    Start();
    EXPECT_TRUE(player->WaitUntil([&] { return !IsShown(); }, 5));
    EXPECT_FALSE(IsWon());
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr(scene + "_meta.xml"));
}

TEST_P(PlainLevel, IsWonWhateverTheNumbersOfItsLayout) {
    const std::string layoutText = game.Read(layout), animationText = game.Read("interface/slots/name.xml");
    for (const std::string number : {"0", "-1", "2000000000"}) {
        const auto garble = [&](const std::string& text) {
            return std::regex_replace(text, std::regex(R"( (w|h|pic_x|idx|fps)="\d+")"), " $1=\"" + number + '"');
        };
        player.reset();
        game.Write(layout, garble(layoutText));
        game.Write("interface/slots/name.xml", garble(animationText));
        Start();
        EXPECT_TRUE(WinSearch(*player)) << number;
    }
}

INSTANTIATE_TEST_SUITE_P(Sample, PlainLevel,
                         testing::Values(LevelFiles{"Tidying Up", "chart_room_names", "classic"},
                                         LevelFiles{"Oswin's Sketches", "boat_outlines", "ispy_contour"},
                                         LevelFiles{"Attic Riddles", "rafters_riddles", "classic"},
                                         LevelFiles{"Night Noises", "rope_loft_sounds", "ispy_contour"},
                                         LevelFiles{"Overdue", "chart_room_plain", "ispy_new"},
                                         LevelFiles{"Where Is Quillan", "rafters_dog", "classic"}));
