#include <future>

#include "DrillBoard.h"
#include "game/boards/dialogs/ClueDialog.h"
#include "game/boards/dialogs/StatsDialog.h"
#include "game/menus/GameMenuBoard.h"
#include "game/menus/dialogs/ConfirmDialog.h"
#include "platform/window/Keys.h"

namespace {

enum Stage {
    Opening,
    Tutorial,
    Play,
    Help,
    Zoom,
    Flight,
    Clue,
    Menu,
    Effect,
    Sheet,
    SheetClosing,
    Closing,
    HandedBack,
    Stages
};

class StagesTest : public DrillTest, public testing::WithParamInterface<int> {
protected:
    // Plays the level from its first word to its hand-back. `at` is called in each stage; if it returns false, the play
    // ends there.
    void PlayThrough(const std::function<bool(Stage)>& at) {
        Sit();
        Show(Build());
        const Rect detail{100, 100, 200, 150}, screen{0, 0, 1024, 768};
        const std::function<bool()> begin[] = {
            [&] { return board->IsTalking(); },
            [&] { return player->WaitUntil([&] { return board->IsTeaching(); }); },
            [&] { return board->starts == 1; },
            [&] { return ClickButton(*player, "BUTTON_HELP") && board->IsTeaching() && board->timer.IsPaused(); },
            [&] { return board->StartZoom(detail, screen, 0.5f, 0.5f, &zoom), player->Wait(0.1f), IsPinned(); },
            [&] { return board->cursorFlight.Start(), IsPinned(); },
            [&] { return board->ShowClueDialog(), player->Find<ClueDialog>(); },
            [&] { return player->Key(platform::KeyEscape), player->Find<GameMenuBoard>(); }};
        for (int stage = Opening; stage <= Menu; ++stage) {
            SCOPED_TRACE(stage);
            ASSERT_TRUE(begin[stage]());
            if (!at(Stage(stage))) return;
            ASSERT_TRUE(ClickThrough(*player));
            ASSERT_TRUE(player->WaitUntil([&] { return !IsPinned() && !player->Find<GameMenuBoard>(); }));
            EXPECT_EQ(board->GetPauseCount(), 0);
            EXPECT_FALSE(board->timer.IsPaused());
        }
        PlayTheEnd(at);
    }
    void PlayTheEnd(const std::function<bool(Stage)>& at) {
        board->StartLevelFinish();
        if (!at(Effect)) return;
        ASSERT_TRUE(player->WaitFor<StatsDialog>());
        if (!at(Sheet)) return;
        ASSERT_TRUE(ClickButton(*player, "BUTTON_CONTINUE"));
        if (!at(SheetClosing)) return;
        ASSERT_TRUE(player->WaitUntil([&] { return board->IsTalking(); }));
        if (!at(Closing)) return;
        ASSERT_TRUE(SeeOut(*player));
        at(HandedBack);
    }
    bool IsPinned() { return player->App().CursorPinCount > 0; }

    DrillZoom zoom;
};

}

// The last case loses the focus in every stage, but only for a moment.
TEST_P(StagesTest, WithTheFocusLostABoardStillHandsBackOnce) {
    PlayThrough([&](Stage stage) {
        if (stage != GetParam() && GetParam() != Stages) return true;
        const float time = board->timer.RemainingTime();
        player->TakeFocus();
        player->Wait(GetParam() == Stages ? 0.05f : 5);
        if (stage != HandedBack) {
            EXPECT_NEAR(board->timer.RemainingTime(), time, 0.02f);
        }
        player->GiveFocus();
        return true;
    });
    ExpectOneHandBack();
    ASSERT_TRUE(ClickThrough(*player));
    EXPECT_EQ(player->Screen<BaseBoard>()->GetPauseCount(), 0);
}

TEST_P(StagesTest, ABoardThatGoesLeavesNothingBehind) {
    PlayThrough([&](Stage stage) { return stage != GetParam(); });
    player->App().ShowBoard("Third", false);
    player->Wait(3);
    const std::list<Lumo::Widget*>& shown = player->App().widgetManager->children;
    EXPECT_EQ(shown.size(), 3u);  // the new board, its layer of effects and the cursor
    EXPECT_FALSE(IsPinned());
    EXPECT_TRUE(player->Screen<BaseBoard>()->IsReadyForInput());
}

INSTANTIATE_TEST_SUITE_P(Each, StagesTest, testing::Range(0, Stages + 1));

TEST_F(DrillTest, DamagedLayoutsLockNobodyIn) {
    for (const char* file : {"stats", "clues", "game_menu", "shop", "interface_score", "interface_number"})
        game.Remove("interface/" + std::string(file) + ".xml");
    game.Replace("interface/waves_finish.xml", "start=\"0\" end=\"2.6\"", "");
    Begin();
    board->waved = true;
    board->ShowClueDialog();
    board->OnShopButton();
    board->score.AddScore(5, 0, 0);
    player->Key(platform::KeyEscape);
    EXPECT_EQ(board->cluesClosed, 1);
    EXPECT_TRUE(board->IsReadyForInput());
    board->StartLevelFinish();
    ASSERT_TRUE(SeeOut(*player));
    ExpectOneHandBack();
    EXPECT_EQ(Profile().score, 5375);
    const std::string errors = player->TakeErrors();
    for (const char* file : {"stats.xml", "clues.xml", "game_menu.xml", "waves_finish.xml"})
        EXPECT_NE(errors.find(file), std::string::npos) << file;
}

TEST_F(DrillTest, AButtonFarOffTheScreenIsBroughtBack) {
    game.Replace("interface/clues.xml", "x=\"165\"", "x=\"2000000000\"");
    Begin();
    board->ShowClueDialog();
    EXPECT_TRUE(ClickThrough(*player));
}

TEST_F(DrillTest, AWinDuringAZoomWaitsForItsEnd) {
    Begin();
    DrillZoom zoom;
    zoom.waits = true;
    board->StartZoom({100, 100, 0, 0}, {0, 0, 1024, 768}, 0, 0, &zoom);
    board->StartLevelFinish();
    player->Wait(1);
    player->Look();
    EXPECT_FALSE(board->IsLevelFinished());
    EXPECT_EQ(player->App().CursorPinCount, 0);
    zoom.waits = false;
    ASSERT_TRUE(SeeOut(*player));
    using enum ZoomState;
    EXPECT_EQ(zoom.states, (std::vector{ZoomingIn, Holding, ZoomingOut, Finished}));
    ExpectOneHandBack();
}

TEST_F(DrillTest, AWinCountsEvenIfItsBoardGoesBeforeTheNextStep) {
    Begin();
    board->isSolved = true;
    player->App().ShowBoard("Third", false);
    EXPECT_TRUE(Profile().IsLevelCompleted("Drill"));
    EXPECT_FALSE(Profile().IsLevelCompleted("Third"));
}

TEST_F(DrillTest, AnEndDialogWithoutLinesStillEnds) {
    game.Append("drill.xml", "<Dialog><Sequence name='A'/><Sequence name='A_END'/></Dialog>");
    Begin();
    EXPECT_EQ(board->starts, 1);
    board->Complete();
    board->Complete();
    ExpectOneHandBack();
}

TEST_F(DrillTest, NoTalkBeginsOnceTheLevelIsHandedBack) {
    Begin();
    board->Complete();
    ASSERT_TRUE(player->WaitUntil([&] { return board->IsTalking(); }));
    board->PlayDialogByName("Drill_BEGIN");
    ASSERT_TRUE(SeeToHandBack(*player));
    player->Wait(0.1f);
    ASSERT_EQ(player->Screen<DrillBoard>(), board);
    EXPECT_FALSE(board->IsTalking());
}

TEST_F(DrillTest, AReplayIsOnlyTalk) {
    Sit();
    Show(Build(), true);
    ASSERT_TRUE(SeeOut(*player));
    EXPECT_EQ(board->starts, 0);
}

TEST_F(DrillTest, ABrokenLevelIsLeftWithoutAWin) {
    Sit();
    auto built = Build();
    built->LeaveBrokenLevel();
    BaseBoard& broken = *built;
    player->App().ShowBoard("Drill", true, std::move(built));
    broken.StartLevelFinish();
    broken.FinishLevel();
    player->Wait(1);
    EXPECT_EQ(player->App().GetCurrentLevelName(), "Main Menu");
    EXPECT_FALSE(Profile().IsLevelCompleted("Drill"));
}

TEST_F(DrillTest, TimeOverIsNoWin) {
    Begin();
    board->OnTimeOver();
    board->StartLevelFinish();
    board->Complete();
    player->Click({500, 100});
    player->Wait(1.5f);
    player->KeepFrame("time-up");
    EXPECT_TRUE(log->started.empty());
    player->Click({500, 100});
    ASSERT_TRUE(player->WaitUntil([&] { return !log->ended.empty(); }));
    EXPECT_FALSE(Profile().IsLevelCompleted("Drill"));
}

TEST_F(DrillTest, ABoardThatWasNeverShownGoesUnnoticed) {
    Begin();
    player->Key(platform::KeyEscape);
    Build();
    EXPECT_TRUE(player->Find<GameMenuBoard>());
    EXPECT_TRUE(log->ended.empty());
}

TEST_F(DrillTest, IsBuiltOnAnotherThreadWhileOneIsPlayed) {
    Begin();
    auto next = std::async(std::launch::async, [&] { return Build(); });
    board->ShowClueDialog();
    ASSERT_TRUE(ClickThrough(*player));
    Show(next.get());
    EXPECT_TRUE(ClickThrough(*player));
    EXPECT_EQ(board->starts, 1);
}

TEST_F(DrillTest, ThePauseMenuSlidesPastAMouseThatRestsInSilence) {
    Begin();
    for (int i = 0; i < 12; ++i) {  // it comes from any side
        player->Key(platform::KeyEscape);
        ASSERT_TRUE(ClickButton(*player, "BUTTON_RESUME_GAME"));
        ASSERT_TRUE(player->WaitUntil([&] { return !player->Find<GameMenuBoard>(); }));
    }
    EXPECT_EQ(player->TimesHeard("buttonclick"), 12);
    EXPECT_EQ(player->TimesHeard("buttonhover"), 1);
}

TEST_F(DrillTest, ThePauseMenuAsksBeforeItLeaves) {
    Begin();
    ASSERT_TRUE(ClickButton(*player, "BUTTON_MENU"));
    board->ShowGameMenu();
    EXPECT_EQ(player->TimesHeard("pause"), 1);
    player->Wait(3);
    player->KeepFrame("pause-menu");
    EXPECT_FALSE(ClickButton(*player, "BUTTON_LEVELS_MAP"));
    ASSERT_TRUE(ClickButton(*player, "BUTTON_MAIN_MENU") && ClickButton(*player, "BUTTON_NO"));
    player->Wait(1);
    EXPECT_TRUE(board->IsPaused());
    ASSERT_TRUE(ClickButton(*player, "BUTTON_MAIN_MENU"));
    player->Wait(1);
    player->KeepFrame("confirm-progress");
    EXPECT_EQ(player->TakeErrors(), "");
    ASSERT_TRUE(ClickButton(*player, "BUTTON_YES"));
    player->Wait(2);
    EXPECT_EQ(log->started, std::vector<std::string>{"Main Menu"});
    EXPECT_EQ(log->ended.at(0).result, LevelResult::LeftForMenu);
    EXPECT_FALSE(player->Find<GameMenuBoard>() || player->Find<ConfirmDialog>());
}

TEST_F(DrillTest, ADeveloperLeavesForTheMap) {
    Begin({.commandLine = "-developer"});
    player->TakeFocus();
    EXPECT_FALSE(player->Find<GameMenuBoard>());
    player->GiveFocus();
    board->OnLevelMapButton();
    ASSERT_TRUE(ClickButton(*player, "BUTTON_NO"));
    player->Wait(1);
    player->Key(platform::KeySpace);
    ASSERT_TRUE(ClickButton(*player, "BUTTON_LEVELS_MAP") && ClickButton(*player, "BUTTON_YES"));
    player->Wait(1);
    EXPECT_EQ(log->ended.at(0).result, LevelResult::LeftForMap);
}

TEST_F(DrillTest, AMenuThatOpensDuringATransitionKeepsTheBoardPaused) {
    Begin();
    player->App().ShowBoard("Third", false);
    player->TakeFocus();
    player->GiveFocus();
    player->Wait(3);
    EXPECT_TRUE(player->Find<GameMenuBoard>());
    EXPECT_EQ(player->Screen<BaseBoard>()->GetPauseCount(), 1);
}

TEST_F(DrillTest, TheGameEndsUnderAnOpenQuestion) {
    Begin();
    player->Key(platform::KeyEscape);
    ASSERT_TRUE(ClickButton(*player, "BUTTON_MAIN_MENU"));
    player.reset();
    EXPECT_EQ(GameMenuBoard::GetOpen(), nullptr);
}
