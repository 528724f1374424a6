#include "game/boards/BaseBoard.h"
#include "game/ispy/effects/HighlightEffect.h"
#include "tests/scenes/SceneTest.h"

class ScenesOnABoard : public SceneTest {
protected:
    // Shows the scene in play, and notes what its scripts ask for.
    struct SceneBoard : BaseBoard {
        SceneBoard(BaseApp& app, NotingHost& host) : BaseBoard(app, "board.xml", ""), host(host) {}

        void PlayStartSequence() override {}
        void DrawGame(Lumo::Graphics& graphics) override {
            graphics.SetColor(Color::Black);
            graphics.FillRect(0, 0, width, height);
            if (host.level) host.level->Draw(graphics);
            if (highlight) highlight->DrawParticles(graphics);
        }
        void LockHint(bool on, float seconds) override { skipTime = on ? seconds : -1; }
        void PlayDialog(int, ToolTipSequenceHandler*, DialogBackdrop) override { ++dialogsAsked; }

        NotingHost& host;
        const ispy::HighlightEffect* highlight = nullptr;
        float skipTime = 0;
        int dialogsAsked = 0;
    };

    ScenesOnABoard() {
        game.Write("board.xml", "<Characters/><Dialog/><Help/>");
        auto shown = std::make_unique<SceneBoard>(player.App(), host);
        board = shown.get();
        player.App().ShowScreen(std::move(shown));
        player.Wait(3);
    }
    ~ScenesOnABoard() override {
        host.level = nullptr;
        board->highlight = nullptr;
    }

    uint32_t SeenAt(int x, int y) { return Rounded(player.Look()->GetBits()[y * 1024 + x]) | 0xFF000000; }

    SceneBoard* board;
};

TEST_F(ScenesOnABoard, AZoomRunsItsScriptWhenItIsOver) {
    Load();
    Do(R"(<Action name="zoom" source="100,100,20,20" dest="400,300,200,200" time="0.5" delay="1" sound_zoom_out="ding">
        <Action name="message" message="seen"/></Action>)");
    player.Wait(1);
    EXPECT_EQ(SeenAt(500, 400), cRed);
    EXPECT_EQ(Dings(), 0);
    player.Wait(0.8f);
    EXPECT_EQ(Dings(), 1);
    EXPECT_EQ(host.Take(), "");
    player.Wait(0.5f);
    EXPECT_EQ(host.Take(), "say seen");
}

TEST_F(ScenesOnABoard, AZoomMayWaitForAClickOnOnePlace) {
    Load();
    Do(R"(<Action name="zoom" source="100,100,20,20" dest="400,300,200,200" time="0.5">
        <Click rect="50,60,10,10" path="ps/trail.ps"/><Action name="message" message="seen"/></Action>)");
    for (int round = 0; round < 2; ++round, DoAgain()) {
        player.Click({55, 65});
        player.Wait(2);
        EXPECT_NE(SeenAt(55, 65), 0xFF000000);
        player.Click({60, 65});
        player.Wait(1);
        EXPECT_TRUE(board->IsZooming());
        player.Click({59, 69});
        player.Wait(0.1f);
        EXPECT_EQ(player.App().CursorPinCount, 1);
        player.Wait(0.6f);
        EXPECT_EQ(host.Take(), "say seen");
        EXPECT_EQ(player.App().CursorPinCount, 0);
    }
    player.Wait(1);  // the scene ends while the zoom waits
}

TEST_F(ScenesOnABoard, ScriptsAskForTutorialsTalkAndSkipping) {
    Load(cObjects + R"(<SubLocation name="box" type="embedded_ispy" no_fade="1" skip="1" skip_time="30"/>)");
    Do(R"(<Action name="sublocation" location="box"/>)");
    EXPECT_EQ(board->skipTime, 30);
    Do(R"(<Action name="sublocation" location="box" show="0"/>)");
    EXPECT_EQ(board->skipTime, -1);
    Do(R"(<Action name="tutorialdialog" dialog="Chart Room_BEGIN"/><Action name="tutorialdialog" tutorial="lesson" dialog="Chart Room_BEGIN"/>)");
    EXPECT_EQ(board->dialogsAsked, 1);
    EXPECT_TRUE(player.App().Profiles->GetCurrent().IsHelpSeen("minigamelesson"));
}

TEST_F(ScenesOnABoard, TheChartRoomsDrawerOpensOverABlurredRoom) {
    Open("levels/chart_room.xml").Start();
    ispy::HighlightEffect& highlight = *Object("drawer").CurrentHighlightEffect();
    const uint32_t bright = SeenAt(120, 300);
    board->highlight = &highlight;
    highlight.Start();
    Run(2);
    player.KeepFrame("scene-chart-room");
    highlight.Finish();
    highlight.KillParticles();
    EXPECT_TRUE(Object("drawer").OnApply(&Object("key")));
    Run(0.5f);
    player.KeepFrame("scene-drawer-opening");
    Run(0.6f);
    player.KeepFrame("scene-drawer-open");
    EXPECT_LT(SeenAt(120, 300) >> 16 & 255, bright >> 16 & 255);
    EXPECT_EQ(host.level->ObjectAt(500, 380), &Object("plan"));
    host.level->flags.SetFlags("[plan_completed],[whistle_completed]");
    Run(1.2f);
    EXPECT_EQ(host.Take(), "open chart_drawer; clue chart_drawer; close chart_drawer; task drawer drawer");
}
