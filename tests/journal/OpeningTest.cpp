#include <regex>

#include "game/boards/UnknownPuzzleBoard.h"
#include "game/frame/buttons/Book.h"
#include "game/menus/GameMenuBoard.h"
#include "game/menus/scenes/K7MainMenu.h"
#include "platform/system/Threads.h"
#include "platform/window/Keys.h"
#include "tests/journal/JournalSitting.h"
#include "tests/player/plays/Menus.h"

class OverALevel : public JournalSitting {
protected:
    void StartWithAction(const std::string& attributes) {
        game.Append("levels/boat_meta.xml", "<StartActions action='journal' " + attributes + "/>");
        game.Replace("levels.xml", "level_after=\"Two\"", "level_after=\"Boat\"");
        // This level has no talk, so its play starts while it is being shown.
        game.Append("levels.xml", "<Level name='Boat' type='K7ISpy' xml_cfg_path='levels/boat.xml'/>");
        Start();
        WinFirstLevel();
        ASSERT_TRUE(PassJournal(*player));
    }
};

TEST_F(OverALevel, TheBookButtonOpensItAndPlayWaits) {
    Start({.level = "Chart Room", .drawEvery = 10});
    ASSERT_TRUE(player->WaitUntil([&] { return Played().IsTeaching(); }));
    ASSERT_TRUE(ClickThrough(*player));
    for (int times = 1; times <= 2; ++times) {
        player->Click(*player->Find<Book>());
        player->Wait(0.25f);
        player->KeepFrame("growing");
        EXPECT_TRUE(App().IsJournalShown() && Played().visible && Played().IsPaused());
        player->TakeFocus();
        player->Wait(1);
        player->GiveFocus();
        player->KeepFrame("first-opening");
        EXPECT_FALSE(Played().visible || GameMenuBoard::GetOpen());
        EXPECT_EQ(player->TimesHeard("open_journal"), times);
        ASSERT_TRUE(CloseJournal(*player));
        EXPECT_TRUE(Played().visible && Played().hasFocus && Played().IsReadyForInput());
    }
}

TEST_F(OverALevel, ANewEntryMakesTheBookSparkle) {
    StartWithAction("level='3'");
    EXPECT_FALSE(App().IsJournalShown());
    EXPECT_TRUE(player->Find<Book>()->sparks.IsEmitting());
}

TEST_F(OverALevel, ALevelMayOpenItAgainWhileItCloses) {
    StartWithAction("level='3' show='1'");
    EXPECT_EQ(App().GetCurrentLevelName(), "Boat");
    EXPECT_TRUE(App().IsJournalShown() && Played().IsPaused());
    EXPECT_EQ(Journal().GetCurrentSpread(), 2);
    player->Wait(3);
    ASSERT_TRUE(CloseJournal(*player));
    EXPECT_TRUE(Played().visible && Played().IsReadyForInput());
    EXPECT_TRUE(App().widgetManager->modalStack.empty());
}

using BetweenLevels = JournalSitting;

TEST_F(BetweenLevels, PlayLeadsThroughItToALevelThatCanBePaused) {
    Start();
    Profile().MarkLevelCompleted("INTRO_MOVIE");
    App().GoToMainMenu();
    player->Wait(3);
    App().ContinueGame();
    player->Wait(0.8f);
    player->KeepFrame("loading");
    EXPECT_TRUE(Journal().IsLoadingScreen() && App().IsJournalOpen());
    player->Click({512, 732});  // where the button will be
    player->Wait(10);
    player->KeepFrame("loaded");
    EXPECT_EQ(App().GetCurrentLevelName(), "Main Menu");

    ASSERT_TRUE(PassJournal(*player) && ClickThrough(*player));
    EXPECT_EQ(App().GetCurrentLevelName(), "Chart Room");
    EXPECT_EQ(Played().GetPauseCount(), 0);
    player->Key(platform::KeyEscape);
    EXPECT_TRUE(GameMenuBoard::GetOpen() && Played().IsPaused());
}

TEST_F(BetweenLevels, ItLeavesAloneAPauseThatItDidNotTake) {
    Start();
    WinFirstLevel();
    ASSERT_TRUE(player->WaitUntil([&] { return Journal().CanBeClosed(); }));
    ASSERT_TRUE(ClickInJournal(*player, K7Journal::CloseId));
    ASSERT_EQ(App().GetCurrentLevelName(), "Two");
    player->TakeFocus();
    const int pauses = Played().GetPauseCount();
    player->Wait(2);
    EXPECT_FALSE(App().IsJournalShown());
    EXPECT_EQ(Played().GetPauseCount(), pauses);
}

TEST_F(BetweenLevels, ItStaysForItsLeastTime) {
    game.Replace(cLayout, "load_time=\"1\"", "min_load_time=\"6\"");
    Start();
    WinFirstLevel();
    EXPECT_FALSE(player->WaitUntil([&] { return Journal().CanBeClosed(); }, 6));
    EXPECT_TRUE(player->WaitUntil([&] { return Journal().CanBeClosed(); }, 1.2f));
}

TEST_F(BetweenLevels, ALevelThatCannotBeBuiltLeadsToTheMainMenu) {
    game.Replace("levels.xml", "level_after=\"Two\"", "level_after=\"Nowhere\"");
    Start();
    WinFirstLevel();
    ASSERT_TRUE(PassJournal(*player));
    EXPECT_EQ(App().GetCurrentLevelName(), "Main Menu");
    EXPECT_TRUE(App().CurrentScreen->visible);
}

TEST_F(BetweenLevels, TheProgramMayEndWhileItIsUp) {
    for (float seconds : {0.0f, 0.8f, 5.0f}) {
        Start();
        WinFirstLevel();
        player->Wait(seconds);
        player->Post(platform::WM_CLOSE);
        EXPECT_TRUE(App().shutdown);
        EXPECT_FALSE(App().IsJournalShown());
    }
}

TEST_F(BetweenLevels, ItsThreadLoadsBesideThatOfTheBoardLoader) {
    player.emplace(game, Sitting{.level = "One", .waitsForLoader = false});
    App().Loader->Start("Chart Room", false, 0);
    App().SwitchToBoardFromMenu("Chart Room", false, false);  // most likely before the journal has loaded
    ASSERT_TRUE(PassJournal(*player));
    EXPECT_EQ(App().GetCurrentLevelName(), "Chart Room");
    EXPECT_FALSE(Journal().GetSpreads().empty());
}

TEST_F(BetweenLevels, ItLoadsWhenNoThreadCanStart) {
    Start();
    K7Journal second(App());
    platform::RefuseThreads(true);
    second.StartLoading();
    platform::RefuseThreads(false);
    EXPECT_FALSE(second.GetSpreads().empty());
}

TEST_F(BetweenLevels, EveryLevelOfTheStoryWritesItsEntry) {
    Start({.level = "Chart Room", .commandLine = "-nologo -qvcheat", .drawEvery = 1000});
    for (float number = 1; App().GetCurrentLevelName() != "ENDING_MOVIE"; ++number) {
        const std::string level = App().GetCurrentLevelName();
        ASSERT_TRUE(ClickThrough(*player));
        const bool hasScene = level != "Tide Pools" && !player->Screen<UnknownPuzzleBoard>();
        EXPECT_LT(Profile().journalValue, number) << level;
        EXPECT_TRUE(level != "Rope Loft" || Profile().journalValue == number - 1);
        if (hasScene) player->Key(platform::KeyTab);
        else App().OnLevelCompleted();
        ASSERT_TRUE(hasScene ? SeeOut(*player) : PassJournal(*player)) << level;
        ASSERT_NE(App().GetCurrentLevelName(), level);
        EXPECT_TRUE(!hasScene || Profile().journalValue == number) << level << " writes no entry";
    }
    const auto showsTheEnd = [&] {
        return Journal().GetSpreads()[Journal().GetCurrentSpread()].Reaches(Profile().journalValue);
    };
    Profile().SetName("Wren");  // or the menu would ask for it
    App().OnLevelCompleted();
    ASSERT_TRUE(player->WaitUntil([&] { return Journal().CanBeClosed(); }));
    EXPECT_TRUE(showsTheEnd());
    player->KeepFrame("last-pages");
    ASSERT_TRUE(PassJournal(*player) && WaitForMenu(*player));

    Profile().MarkLevelCompleted("INTRO_MOVIE");  // now the whole story is completed
    ASSERT_TRUE(PressSceneButton(*player, K7MainMenu::Play) && ClickButton(*player, "BUTTON_OK"));
    EXPECT_TRUE(showsTheEnd());
    ASSERT_TRUE(CloseJournal(*player) && WaitForMenu(*player));
    EXPECT_EQ(player->TakeErrors(), "");
}

// Whatever is wrong with one of its files, the journal can be read, closed, and passed on the way to a level.
struct JournalFlaw {
    const char *file, *pattern, *by;
};
class NoDeadEnd : public JournalSitting, public testing::WithParamInterface<JournalFlaw> {};

TEST_P(NoDeadEnd, WhateverItsFilesLack) {
    const auto [name, pattern, by] = GetParam();
    SCOPED_TRACE(std::string(name) + " " + pattern + " " + by);
    const std::string file = std::string(name == std::string("cfg") ? "" : "interface/journal/") + name + ".xml";
    const std::string flawed = std::regex_replace(game.Read(file), std::regex(pattern), by);
    ASSERT_NE(flawed, game.Read(file));
    flawed.empty() ? game.Remove(file) : game.Write(file, flawed);

    Start({.level = "One", .drawEvery = 150});
    Profile().journalValue = 11;
    Read();
    Turn(K7Journal::FastForwardId);
    player->Look();
    ASSERT_TRUE(CloseJournal(*player));
    EXPECT_TRUE(Played().visible && Played().IsReadyForInput());
    WinFirstLevel();
    ASSERT_TRUE(PassJournal(*player));
    EXPECT_EQ(App().GetCurrentLevelName(), "Two");
    EXPECT_FALSE(App().IsJournalShown());
}

const JournalFlaw cJournalFlaws[] = {
    {"cfg", "<Journal", "<Other"},
    {"book", ".*\n", ""},
    {"text", ".*\n", ""},
    {"text", "<Block", "<Other"},
    {"text", "<Block level", "<Block scale='2e9' offset='2000000000,2000000000' gap='2000000000' angle='9' level"},
    {"text", "<Block level", "<Block scale='-1' width='0' alpha='-1' abs='7' level"},
    {"book", "name=\"loading_", "name=\"other_"},
    {"book", "name=\"but_menu_01\"", "name=\"other\""},
    {"book", "fps=\"24\"", "fps=\"0\""},
    {"book", "fps=\"24\"", "fps=\"0.0001\""},
    {"book", "fps=\"24\"", "visible=\"0\""},
    {"book", "y=\"706\"", "y=\"2000000000\""},
    {"book_meta", "id=\"300\"", "id=\"300\" disabled=\"but_menu_03\""},
    {"book_meta", "id=\"300\"", "id=\"0\""},
    {"book_meta", "Layout", "Other"},
    {"book_meta", "(time|width|height)=\"[0-9.]+\"", "$1=\"0\""},
    {"book_meta", "(time|width|height)=\"[0-9.]+\"", "$1=\"-1\""},
    {"book_meta", "(list_time|width|height|from)=\"[0-9.,]+\"", "$1=\"2000000000,2000000000,2000000000,2000000000\""},
};
INSTANTIATE_TEST_SUITE_P(Journal, NoDeadEnd, testing::ValuesIn(cJournalFlaws));
