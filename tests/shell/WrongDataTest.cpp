#include <gmock/gmock.h>

#include <stdexcept>

#include "game/boards/BaseBoard.h"
#include "game/menus/dialogs/MessageDlg.h"
#include "tests/player/Player.h"
#include "tests/player/plays/Journal.h"

using testing::HasSubstr;

class WrongData : public testing::Test {
protected:
    WrongData() {
        game.Append("levels.xml",
                    R"(<Level name="One" type="Maze" level_after="Two"/><Level name="Two" type="Maze"/>)");
    }

    SampleGame game;
};

TEST_F(WrongData, FilesThatDoNotLoadAreNamed) {
    for (const char* file : {"sounds/popup.ogg", "story.txt"}) game.Remove(file);
    Player player(game, {.level = "One"});
    const std::string errors = player.TakeErrors();
    for (const char* told : {"sounds/popup.ogg: the sound", "story.txt: the story"})
        EXPECT_THAT(errors, HasSubstr(told));
}

TEST_F(WrongData, SlipsOfThePenAreNamed) {
    game.Append("levels/chart_room.xml", R"(<Layer name="lid" path="levels/chart_room/key" x="left"/>)");
    game.Append("levels/chart_room_meta.xml",
                R"(<Object name="lid"><Apply object="kee"/></Object><Dependency task="key" tasks="aple"/>)");
    game.Append("environmental/chart_room.ini", "\n[owl]\nvolume=loud\n");
    game.Append("texts.xml", R"(<text id="LID"/>)");
    game.Append("story.txt", "\n\nLid\nNobody says this.\n");
    game.Replace("story.txt", "Mirela: Eight", "Mirella: Eight");
    Player player(game, {.level = "Chart Room"});
    player.Wait(1);
    const std::string errors = player.TakeErrors();
    for (const char* told :
         {R"("x" should be a number, and is "left")", R"(no object "kee")", R"(no task "aple")", "[owl] is silent",
          R"(the text "LID" has no "value")", "speaker and a colon", R"(no character "Mirella")"})
        EXPECT_THAT(errors, HasSubstr(told));
}

TEST_F(WrongData, ALevelThatCannotBeBuiltSaysWhy) {
    struct ThrowingFactory : LevelFactory {
        using LevelFactory::LevelFactory;
        Board CreateBoard(const LevelRecord&) override { throw std::runtime_error("it has no pieces"); }
    };
    Player player(game, {.level = "One"});
    player.TakeErrors();
    EXPECT_EQ(ThrowingFactory(player.App(), "levels.xml").LoadLevel("Two"), nullptr);
    EXPECT_EQ(player.TakeErrors(), "levels.xml: Level \"Two\" of type \"Maze\" cannot be built: it has no pieces\n");
}

TEST_F(WrongData, AnEndlessTransitionIsLeftOut) {
    const std::string file = "interface/switch.xml";
    const std::pair<const char*, const char*> changes[] = {{R"(start="0.2" end="1.0")", R"(end="2000000000")"},
                                                           {R"(start="0" end="1.0")", R"(end="2000000000")"},
                                                           {"<Effects>", R"(<Effects timeout="2000000000">)"}};
    for (const auto& [text, by] : changes) {
        SampleGame changed;
        changed.Write("levels.xml", game.Read("levels.xml"));
        changed.Replace(file, text, by);
        Player player(changed, {.level = "One"});
        player.App().SwitchToBoard("Two", false);
        EXPECT_TRUE(PassJournal(player));
        EXPECT_TRUE(player.WaitUntil(
            [&] { return player.App().GetCurrentLevelName() == "Two" && !player.App().CurrentScreen->updatePaused; },
            5))
            << text;
        EXPECT_THAT(player.TakeErrors(), HasSubstr("switch.xml")) << text;
    }
}

TEST_F(WrongData, AnEndlessSlideTakesTheUsualTime) {
    game.Write("globals.xml", R"(<WindowAnimation time="2000000000"/>)" + game.Read("globals.xml"));
    Player player(game, {.level = "One"});
    ShowMessageDlg(player.App(), "Hello");
    player.Wait(1);
    EXPECT_FALSE(player.Find<MessageDlg>()->IsSliding());
    EXPECT_THAT(player.TakeErrors(), HasSubstr("globals.xml"));
}
