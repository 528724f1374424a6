#include <gmock/gmock.h>

#include "game/menus/movies/MovieBoard.h"
#include "game/menus/movies/flash/MovieBoard.h"
#include "platform/system/Modules.h"
#include "tests/FilmFiles.h"
#include "tests/player/Player.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/WatchFilm.h"

namespace board_test {

using namespace film_files;
using namespace testing;
using CutScene = mirela2::MovieBoard;

TEST(SampleFilms, PlayToTheirEndAndLeadOn) {
    for (const auto& [level, next] : {std::pair("INTRO_MOVIE", "Chart Room"), {"ENDING_MOVIE", "Main Menu"}}) {
        SampleGame game;
        Player player(game, {.level = level});
        for (int second = 2; second <= 38; second += 2) {
            player.Wait(2);
            ASSERT_TRUE(player.Screen<CutScene>());
            player.KeepFrame(level + std::to_string(100 + second));
        }
        EXPECT_THAT(player.TakeErrors(), Not(ContainsRegex("movies/|_film")));
        EXPECT_TRUE(WatchFilm(player));
        EXPECT_TRUE(player.App().Profiles->GetCurrent().IsLevelCompleted(level));
        EXPECT_EQ(player.App().GetCurrentBoardName(), next);
    }
}

// A red film of 20 seconds, before two more levels that wait for ever.
class FilmLevel : public Test {
protected:
    FilmLevel() {
        game.Write("a.swf",
                   Film{Shape(1, Solid(0xFFFF0000), Square(0, 0, 100)) + Place(1, 1) + Times(500, cShow)}.Make());
        game.Write("still.swf", Film{Actions(cStop) + Times(9, cShow)}.Make());
        game.Write("still.xml", R"(<Movie path="still.swf"/>)");
        game.Write("a.xml",
                   R"(<Movie path="a.swf"/><Flash path="a.swf"/><Texts><Text text="BUTTON_YES" start="1" end="4"/>
            <Text text="BUTTON_OK" start="3" end="6"/><Text text="BUTTON_NO" start="10" end="14"/></Texts>)");
        game.Append("levels.xml", R"(<Level name="A_MOVIE" type="Movie" xml_cfg_path="a.xml" level_after="Second"/>
            <Level name="Second" type="Movie" xml_cfg_path="still.xml" level_after="Third"/>
            <Level name="Third" type="Movie" xml_cfg_path="still.xml"/>)");
    }
    FourStateButton* Button(const std::string& label) {
        return player->Find<FourStateButton>([&](FourStateButton& button) { return button.label == label; });
    }
    uint32_t Pixel(int x, int y) { return player->Look()->GetBits()[y * 1024 + x] & 0xFFFFFF; }
    bool HasHandedBackOnce(float seconds = 3) {
        player->Wait(seconds);
        return player->App().GetCurrentBoardName() == "Second" &&
               player->App().Profiles->GetCurrent().IsLevelCompleted("A_MOVIE");
    }

    SampleGame game;
    std::unique_ptr<Player> player;
};

class CutSceneTest : public FilmLevel {
protected:
    void Start() { player = std::make_unique<Player>(game, Sitting{.level = "A_MOVIE"}); }
    std::string Subtitle() { return player->Screen<CutScene>()->GetSubtitles().GetShownText(); }
    int Frame() { return player->Look(), player->Screen<CutScene>()->GetMovie()->GetCurrentFrame(); }
};

TEST_F(CutSceneTest, SubtitlesComeAndGoWithTheFilmAndTheFirstOfTwoWins) {
    Start();
    for (const char* expected : {"", "Yes", "Yes", "Yes", "OK", "OK", "", "", "", "", "No"}) {
        player->Wait(0.5f);
        EXPECT_EQ(Subtitle(), expected);
        player->Wait(0.5f);
    }
    EXPECT_NEAR(Frame(), 11 * 25, 5);
    EXPECT_GT(Pixel(512, 384), 0xE00000u);
    EXPECT_TRUE(Button("Next"));
    player->Wait(4);
    EXPECT_FALSE(Button("Next"));
    EXPECT_TRUE(HasHandedBackOnce(8));
}

TEST_F(CutSceneTest, AnyClickJumpsToTheNextLineAndThenToTheEndOfTheLast) {
    Start();
    player->Wait(3.5f);
    player->Click(*Button("Next"));
    player->Wait(0.1f);
    EXPECT_EQ(Subtitle(), "No");
    EXPECT_NEAR(Frame(), 252, 3);
    player->Click({300, 300}, Player::Right);
    EXPECT_EQ(Subtitle(), "");
    EXPECT_NEAR(Frame(), 350, 2);
    player->Click({300, 300});
    EXPECT_NEAR(Frame(), 351, 3);
}

TEST_F(CutSceneTest, CanBeSkippedOnceTheNextLevelIsBuiltAndOnlyOnce) {
    Start();
    player->Wait(4.5f);
    EXPECT_FALSE(Button("Skip"));
    ASSERT_TRUE(player->WaitUntil([&] { return Button("Skip"); }, 10));
    player->Wait(1.1f);
    const Point skip = Player::CenterOf(*Button("Skip"));
    player->Click(skip);
    EXPECT_FALSE(Button("Skip"));
    player->Click(skip);
    EXPECT_TRUE(HasHandedBackOnce());
}

TEST_F(CutSceneTest, StandsStillWhileTheWindowIsBehindAnother) {
    Start();
    player->Wait(1);
    player->TakeFocus();
    const int frame = Frame();
    player->Wait(3);
    EXPECT_EQ(Frame(), frame);
}

struct HeardMusic : Lumo::MusicInterface {
    bool LoadMusic(int id, const std::string&) override { return (last = id) != 0; }
    void FadeIn(int id, int, double, bool) override { isPlaying |= id == last; }
    void PauseMusic(int id) override { isPlaying &= id != last; }
    void ResumeMusic(int id) override { isPlaying |= id == last; }
    void MoveMusic(int id, float seconds) override {
        if (id == last) place = seconds;
    }

    int last = 0;
    bool isPlaying = false;
    float place = 0;
};

TEST_F(CutSceneTest, ItsMusicStandsStillAndJumpsWheneverTheFilmDoes) {
    game.Append("levels.xml", R"(<Level name="B_MOVIE" type="Movie" xml_cfg_path="a.xml" music="a.ogg"/>)");
    player = std::make_unique<Player>(game, Sitting{.level = "Third"});
    HeardMusic music;
    player->App().Music = std::make_unique<MusicChannels>(&music);
    player->App().SwitchToBoard("B_MOVIE", false);
    const auto listen = [&](int updates) {
        const int& now = player->App().updateCount;
        for (const int end = now + updates; now < end;) {
            const int before = now;
            player->Wait(0.01f);
            music.place += music.isPlaying ? 0.01f * float(now - before) : 0;
        }
        EXPECT_NEAR(float(Frame()) / 25, music.place, 0.05f);
    };
    listen(300);
    player->TakeFocus();
    listen(200);
    player->GiveFocus();
    listen(100);
    EXPECT_LT(music.place, 2.5f);
    ASSERT_TRUE(ClickThrough(*player));
    listen(100);
    for (int clicks = 0; clicks < 4 && music.place < 14; ++clicks) {
        player->Click({300, 300});
        listen(3);
    }
    EXPECT_GE(music.place, 14);  // the end of the last line
    player = nullptr;
}

TEST_F(CutSceneTest, WithoutAFilmItEndsAtOnceAndTellsWhy) {
    for (const char* level : {"<Movie path='none.swf'/>", "<Texts/>", "<Movie path='a.s"}) {
        game.Write("a.xml", level);
        player = nullptr;
        Start();
        EXPECT_FALSE(Button("Next"));
        EXPECT_TRUE(HasHandedBackOnce());
        EXPECT_THAT(player->TakeErrors(), ContainsRegex("none.swf|a.xml")) << level;
    }
}

TEST_F(CutSceneTest, WithoutTheSharedFileAClickStillLeadsOutOfAFilmThatStands) {
    game.Remove("movies/config.xml");
    game.Write("a.xml", game.Read("still.xml"));
    Start();
    player->Click({300, 300});
    EXPECT_TRUE(HasHandedBackOnce());
}

// The base factory's film board, which the game's own factory never builds.
class FlashBoardTest : public FilmLevel {
protected:
    void Start(bool seenBefore = false) {
        player = std::make_unique<Player>(game, Sitting{.level = "Third"});
        Tarvik2App& app = player->App();
        if (seenBefore) app.Profiles->GetCurrent().MarkLevelCompleted("A_MOVIE");
        app.ShowBoard("A_MOVIE", false, LevelFactory(app, "levels.xml").LoadLevel("A_MOVIE"));
    }
    Lumo::FlashWidget& Flash() { return *player->WaitFor<Lumo::FlashWidget>(); }
    FourStateButton* Skip() {
        return player->Find<FourStateButton>([](FourStateButton& button) { return button.x == 678 && button.y == 5; });
    }
};

TEST_F(FlashBoardTest, PlaysToTheEndFadesAndHandsBack) {
    Start();
    ASSERT_TRUE(player->WaitUntil([&] { return Flash().GetCurrentFrame() == 480; }));
    EXPECT_FALSE(Skip());
    EXPECT_EQ(Pixel(512, 384), 0xFF0000u);
    ASSERT_TRUE(player->WaitUntil([&] { return Flash().GetCurrentFrame() == 499; }));
    EXPECT_FALSE(HasHandedBackOnce(0.5f));
    EXPECT_NEAR(Pixel(512, 384) >> 16, 128, 20);
    EXPECT_TRUE(HasHandedBackOnce());
}

TEST_F(FlashBoardTest, WaitsForTheFocusAndGoesOnWhereItStopped) {
    Start();
    player->Wait(4);
    Lumo::WidgetManager& manager = *player->App().widgetManager;
    const int frame = Flash().GetCurrentFrame();
    manager.SetFocus(nullptr);
    player->Wait(3);
    manager.SetFocus(player->App().CurrentScreen);
    player->Wait(1);
    EXPECT_NEAR(Flash().GetCurrentFrame(), frame + 25, 2);
    EXPECT_EQ(Flash().GetPauseCount(), 0);
}

TEST_F(FlashBoardTest, WaitsForItsTalkWhichLiesOverTheFilm) {
    game.Append("a.xml",
                "<Characters><character name='Mirela' x='100' y='168' shift='-420'/></Characters><Dialog>"
                "<Sequence><Frames><Frame text='BUTTON_YES' x='600' y='300' w='300'/></Frames></Sequence></Dialog>");
    Start();
    player->Wait(25);
    player->KeepFrame("film-talk");
    EXPECT_EQ(player->App().GetCurrentLevelName(), "A_MOVIE");
    for (int i = 0; i < 9 && player->Screen<BaseBoard>()->IsTalking(); ++i) {
        player->Click({300, 300});
        player->Wait(1);
    }
    EXPECT_TRUE(HasHandedBackOnce());
}

TEST_F(FlashBoardTest, WhoHasSeenItMaySkipIt) {
    Start(true);
    player->Wait(3);
    ASSERT_TRUE(Skip());
    player->Click(*Skip());
    EXPECT_FALSE(Skip());
    EXPECT_TRUE(HasHandedBackOnce());
}

TEST_F(FlashBoardTest, ThePromptLeadsToTheMainMenuOnceItShows) {
    game.Append("a.xml", R"(<click_anywhere image="movies/button" x="9" y="9" time="6"/>)");
    Start();
    player->Wait(3);
    player->Click({300, 300});
    player->Wait(6);
    EXPECT_EQ(player->App().GetCurrentLevelName(), "A_MOVIE");
    player->Click({300, 300});
    EXPECT_EQ(player->App().GetCurrentLevelName(), "Main Menu");
    EXPECT_FALSE(player->App().Profiles->GetCurrent().IsLevelCompleted("A_MOVIE"));
}

TEST_F(FlashBoardTest, EndsAtOnceWithoutTheControl) {
    platform::ReplacedSymbol missing("flash.ocx");
    Start();
    EXPECT_TRUE(HasHandedBackOnce(4));
}

TEST_F(FlashBoardTest, EndsAtOnceWithoutItsFile) {
    game.Remove("a.xml");
    Start();
    EXPECT_TRUE(HasHandedBackOnce());
}

TEST(BlinkTest, RisesOnceAndFallsOnce) {
    Blink blink(40);
    for (int alpha : {102, 204, 255, 255, 153, 51, 0, 0}) {
        blink.Update();
        EXPECT_EQ(blink.GetAlpha(), alpha);
    }
}

}
