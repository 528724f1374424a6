#include "DrillBoard.h"
#include "game/boards/AreaHintEffect.h"
#include "game/boards/aids/BoardZoom.h"
#include "game/graphic/pictures/ImagePixels.h"
#include "platform/window/Keys.h"
#include "platform/window/Window.h"

TEST_F(DrillTest, AnEventsHelpOpensOnceUnlessItIsAlwaysWanted) {
    Begin();
    auto opens = [&](const char* event, bool force = false) {
        board->ShowEventClue(event, force);
        const bool opened = board->IsTeaching();
        EXPECT_TRUE(ClickThrough(*player));
        EXPECT_FALSE(board->timer.IsPaused());
        return opened;
    };
    EXPECT_TRUE(board->HasEventHelp("once", true) && opens("once"));
    EXPECT_TRUE(Profile().IsHelpSeen("minigameDrillonce"));
    EXPECT_FALSE(board->HasEventHelp("once", true) || opens("once"));
    EXPECT_TRUE(board->IsHelpReminderRunning());
    EXPECT_TRUE(opens("once", true));
    board->ResetEventClue("once");
    board->Pause();
    board->ShowEventClue("once");
    board->ClosePauseDialog();
    EXPECT_FALSE(board->IsTeaching()) << "it comes another time";
    EXPECT_TRUE(opens("once") && opens("often") && opens("often"));

    EXPECT_FALSE(opens("unlisted"));
    EXPECT_TRUE(Profile().IsHelpSeen("minigameunlisted"));
    player->App().SetTips(false);
    EXPECT_FALSE(opens("often"));
    ASSERT_TRUE(ClickButton(*player, "BUTTON_HELP"));
    EXPECT_TRUE(board->IsTeaching());
}

TEST_F(DrillTest, HelpThatDoesNotExistLeavesTheClockRunning) {
    game.Write("drill.xml", "<Help/>");
    Begin();
    ASSERT_TRUE(ClickButton(*player, "BUTTON_HELP"));
    EXPECT_FALSE(board->timer.IsPaused());
    EXPECT_EQ(board->result.helpPressed, 1);
}

TEST_F(DrillTest, TheHelpButtonSparklesAfterNinetySeconds) {
    Begin();
    board->ResetHelpReminder();
    board->timer.DecreaseTime(nullptr, 89);
    player->Wait(0.9f);
    EXPECT_FALSE(board->IsHelpReminderRunning());
    player->Wait(0.2f);
    EXPECT_TRUE(board->IsHelpReminderRunning());
    ASSERT_TRUE(ClickButton(*player, "BUTTON_HELP"));
    EXPECT_FALSE(board->IsHelpReminderRunning());
    EXPECT_EQ(board->result.helpPressed, 0);  // the sparkling button asked for it
}

TEST_F(DrillTest, OnlyTricksAreNarrated) {
    game.Append("levels.xml", "<Level name='Runes' type='RunesTrick'/>");
    for (const auto& [level, phrases] : {std::pair{"Runes", 2}, {"Third", 0}}) {
        Player listener(game, {.level = level, .drawEvery = 1000});
        listener.Wait(36);
        int heard = 0;
        for (const char* phrase : {"n_phrase_1", "n_phrase_2", "n_phrase_3"}) heard += listener.TimesHeard(phrase);
        EXPECT_EQ(heard, phrases);
    }
}

TEST_F(DrillTest, AnAreaHintDarkensAllButItsHolesAndGoes) {
    Begin();
    player->Wait(0.5f);  // until the tutorial's shade has gone, too
    auto redAt = [&](int x, int y) { return GetImagePixel(player->Look().Get(), x, y).red; };
    const int inside = redAt(700, 400), outside = redAt(300, 400), rim = redAt(556, 400);
    AreaHintEffect& hint = board->GetAreaHintEffect();
    hint.AddRect({550, 250, 320, 320});
    hint.AddRect({-900, 700, 1000, 5000});
    hint.Show();
    player->Wait(1);
    player->KeepFrame("area-hint");
    player->App().SetEyeCandies(false);
    EXPECT_EQ(redAt(700, 400), inside);
    EXPECT_NEAR(redAt(300, 400), outside * (255 - 0x77) / 255, 2);
    EXPECT_LT(redAt(556, 400), rim);
    player->Wait(2.6f);
    EXPECT_FALSE(hint.IsShown());
    EXPECT_EQ(redAt(300, 400), outside);
    hint.Show();
    hint.Hide();
    EXPECT_EQ(redAt(300, 400), outside);

    for (const Rect& target : {Rect{0, 0, 30, 30}, Rect{990, 730, 30, 30}, Rect{500, 400, 10, 10}}) {
        const Rect area = hint.RandomizeHintArea(target, 400);
        EXPECT_EQ(area.Intersection(target), target);
        EXPECT_EQ(area.Intersection({0, 0, 1024, 768}), area);
        EXPECT_EQ(area.width, 400);
    }
}

TEST_F(DrillTest, AZoomBringsTheSourceOntoTheTarget) {
    Begin();
    BoardZoom zoom(player->App(), board->picture, {100, 100, 200, 150}, {62, 34, 900, 700}, 0.5f, 1, nullptr);
    for (int step = 0; step < 60; ++step) zoom.Update(0.01f);
    EXPECT_EQ(zoom.GetPlace(), Rect(512 - 200 * 4, 384 - 175 * 4, 4096, 3072));

    const std::function<void()> interruptions[] = {[&] { player->Key(platform::KeyEscape); },
                                                   [&] { board->SetUpdatePaused(true); }};
    for (const auto& interrupt : interruptions) {
        DrillZoom handler;
        board->StartZoom({400, 300, 340, 256}, {0, 0, 1024, 768}, 0.5f, 1, &handler);
        player->Wait(0.7f);
        player->KeepFrame("zoom");
        EXPECT_EQ(player->App().CursorPinCount, 1);
        interrupt();
        EXPECT_EQ(player->App().CursorPinCount, 0);
        player->Wait(2);
    }
}

TEST_F(DrillTest, AFlyingCursorCannotBeMovedInAWindowOrInFullScreen) {
    Begin();
    for (bool windowed : {true, false}) {
        player->App().SwitchScreenMode(windowed);
        ASSERT_TRUE(ClickThrough(*player));
        Lumo::WidgetManager& manager = *player->App().widgetManager;
        if (!windowed) manager.SetMouseRects({240, 0, 1440, 1080}, {0, 0, 1024, 768});
        player->Move({20, 20});
        board->cursorFlight.Start();
        player->Wait(0.5f);
        const auto answerMoveTo = [&](int x, int y) {
            platform::SetPointerPosition({x, y});
            intptr_t answer;
            player->App().OverrideWindowProc(nullptr, platform::WM_MOUSEMOVE, 0, 0, answer);
            return Point(platform::PointerPosition().x, platform::PointerPosition().y);
        };
        EXPECT_EQ(answerMoveTo(3, 3), board->cursorFlight.GetCurrent());
        EXPECT_EQ(answerMoveTo(3, 3), Point(3, 3)) << "each answer brings the next move, perhaps for ever";

        player->Wait(1.1f);
        const platform::Box client = platform::ClientBox(player->App().hwnd);
        int x = platform::PointerPosition().x - client.x, y = platform::PointerPosition().y - client.y;
        manager.RemapMouse(x, y);
        EXPECT_NEAR(x, 512, 101);
        EXPECT_NEAR(x, manager.lastMouseX, 1);
        EXPECT_NEAR(y, manager.lastMouseY, 1);
    }
    board->cursorFlight.Start();
    player->App().SwitchScreenMode(true);
    EXPECT_FALSE(board->cursorFlight.IsRunning()) << "its goal lies elsewhere now";
}
