#include <regex>

#include "game/boards/tips/ToolTipFrameDialog.h"
#include "game/frame/buttons/IFaceButton.h"
#include "game/frame/buttons/RechargeSkipButton.h"
#include "game/frame/minigame/ClickPenalty.h"
#include "game/frame/minigame/ISpyBasedFinishEffect.h"
#include "game/frame/panels/K7Goal.h"
#include "game/frame/panels/K7TrickPanel.h"
#include "game/ispy/Level.h"
#include "tests/frame/DummyBoards.h"

using Minigame = WithDummy;

TEST_F(Minigame, WaitsForItsEffectAndTheContinueButtonAndHandsBackOnce) {
    auto& board = Show<DummyMinigame>(R"(<Recharge continue="1"/>)");
    player->Wait(0.5f);
    player->KeepFrame("minigame_opening");
    player->Wait(9);
    player->KeepFrame("minigame");
    EXPECT_EQ(board.goal->GetText(), player->App().TextTable->Get("GOAL_CHART_ROOM"));
    EXPECT_FALSE(board.goal->IsChanging());

    player->Click(cSolution);
    player->Wait(0.8f);
    EXPECT_EQ(deeds.finishActions, 0);
    player->Wait(1.6f);
    player->KeepFrame("minigame_solved");
    EXPECT_FALSE(board.skipButton->visible);
    player->Wait(5);
    EXPECT_EQ(deeds.wins, 0);

    const Point button = Player::CenterOf(*board.continueButton);
    player->Click(button);
    player->Click(button);
    player->Wait(0.8f);
    player->KeepFrame("minigame_won");
    EXPECT_TRUE(board.IsFinishEffectRunning());
    ASSERT_TRUE(SeeOut(*player));
    player->Wait(2);
    EXPECT_EQ(std::tuple(deeds.finishActions, deeds.wins, deeds.handBacks), std::tuple(1, 1, 1));
    EXPECT_TRUE(IsCompleted());
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(Minigame, TalksAndTeachesWithinItsFrameAndLeavesNoButtonBehind) {
    game.Write("dummy_story.xml", game.Read("levels/boat_story.xml"));
    auto& board = Show<DummyMinigame>(R"(<Recharge continue="1"/>)", "Oswin's Boat");
    player->App().ReturnScreen = "Main Menu";
    player->Wait(3);
    player->KeepFrame("talk");
    ASSERT_TRUE(ClickThrough(*player));
    ASSERT_TRUE(player->WaitUntil([&] { return board.IsTeaching(); }, 3));
    player->Wait(2);
    player->KeepFrame("tutorial");
    ASSERT_TRUE(ClickThrough(*player));
    player->Wait(1.1f);
    EXPECT_TRUE(board.skipButton->visible);

    player->Click(cSolution);
    ASSERT_TRUE(SeeOut(*player));
    EXPECT_EQ(deeds.handBacks, 1);
    for (Lumo::Widget* widget : player->App().widgetManager->children)
        EXPECT_EQ(dynamic_cast<Lumo::ButtonWidget*>(widget), nullptr);
}

TEST_F(Minigame, AFinishOfSceneEffectsEndsWithThemOrAtItsStopTime) {
    Show<DummyTrick>();
    for (auto [stop, steps] : {std::pair{"0", 200}, {"0.5", 50}}) {
        ispy::Level scene;
        XmlFile meta;
        ASSERT_TRUE(scene.Load("levels/boat.xml", meta));
        const XmlNode element = meta.AddChild("Finish");
        for (auto [name, value] : {std::pair{"effect", "alpha"}, {"layer", "boat"}, {"end", "2"}, {"stop", stop}})
            element.SetAttribute(name, value);
        ISpyBasedFinishEffect finish;
        finish.Load(scene, element);
        finish.Start();
        int step = 0;
        for (; !finish.IsFinished() && step < 1000; ++step) {
            scene.Update(0.01f);
            finish.Update(0.01f);
        }
        EXPECT_NEAR(step, steps, 2);
    }
}

TEST_F(Minigame, WithANextPartItEndsWithoutTheWinningEffect) {
    Show<DummyMinigame>("", "Half");
    player->Click(cSolution);
    ASSERT_TRUE(SeeOut(*player));
    EXPECT_EQ(std::tuple(deeds.finishActions, deeds.wins, deeds.handBacks), std::tuple(1, 0, 1));
}

TEST_F(Minigame, ItsEndWaitsForAZoomThatTheFinishActionsStart) {
    struct Zooming : DummyMinigame {
        using DummyMinigame::DummyMinigame;
        void RunFinishActions() override { StartZoom({400, 300, 100, 75}, {0, 0, 1024, 768}, 1, 1, nullptr); }
    };
    auto& board = Show<Zooming>("", "Half");
    player->Click(cSolution);
    player->Wait(2);
    EXPECT_TRUE(board.IsZooming());
    ASSERT_TRUE(SeeOut(*player));
    EXPECT_EQ(deeds.handBacks, 1);
    EXPECT_EQ(player->App().CursorPinCount, 0);
}

TEST_F(Minigame, SkipChargesOnlyInPlayAndNeedsNoContinue) {
    auto& board = Show<DummyMinigame>(R"(<Recharge skip="4" continue="1"/>)");
    player->Wait(2);
    player->Click(*board.skipButton);
    ASSERT_TRUE(ClickButton(*player, "BUTTON_MENU"));
    player->Wait(5);
    ASSERT_TRUE(ClickButton(*player, "BUTTON_RESUME_GAME"));
    ASSERT_TRUE(ClickThrough(*player));
    EXPECT_TRUE(board.skipButton->disabled);
    EXPECT_FALSE(board.solved);

    player->Wait(2.3f);
    player->KeepFrame("skip_ready");
    player->Click(*board.skipButton);
    ASSERT_TRUE(SeeOut(*player));
    EXPECT_TRUE(IsCompleted());
}

TEST_F(Minigame, NoSkipKeepsTheButtonAway) {
    auto& board = Show<DummyMinigame>(R"(<Recharge skip="1" noskip="1"/>)");
    player->Wait(3);
    EXPECT_FALSE(board.skipButton->visible);
    EXPECT_EQ(player->TimesHeard("popup"), 0);
}

TEST_F(Minigame, AHintMustChargeBeforeAndAfter) {
    auto& board = Show<DummyMinigame>(R"(<Recharge hint="2.005"/>)");
    player->Click(*board.hintButton);
    EXPECT_EQ(deeds.hints, 0);
    player->Wait(2.2f);
    EXPECT_EQ(player->TimesHeard("spell_ready"), 1);

    player->Click(*board.hintButton);
    player->Click(*board.hintButton);
    player->Wait(1.6f);
    player->KeepFrame("hint");
    EXPECT_EQ(deeds.hints, 1);
    ASSERT_TRUE(player->WaitUntil([&] { return !board.IsHintShown(); }, 6));
    player->Wait(1.8f);
    EXPECT_TRUE(board.hintButton->disabled);
    player->Wait(0.4f);
    player->Click(*board.hintButton);
    EXPECT_EQ(deeds.hints, 2);
}

TEST_F(Minigame, TheHintsTooltipStaysPutAndComesBackSoonerAfterAShortAbsence) {
    auto& board = Show<DummyMinigame>(R"(<Recharge hint="0.1"/>)");
    const auto isShown = [&] { return player->Find<ToolTipFrameDialog>() != nullptr; };
    const auto comeBackAfter = [&](float seconds) {
        player->Move(cSolution);
        EXPECT_FALSE(isShown());
        player->Wait(seconds);
        player->Move({board.hintButton->x + 85, board.hintButton->y + 55});  // where the tooltip's arrow will be
        player->Wait(0.1f);
    };
    comeBackAfter(1);
    EXPECT_FALSE(isShown());
    ASSERT_TRUE(player->WaitUntil(isShown, 1.5f));
    EXPECT_FALSE(player->WaitUntil([&] { return !isShown(); }, 2));
    player->KeepFrame("tooltip");
    comeBackAfter(0.2f);
    EXPECT_TRUE(isShown());
    comeBackAfter(1.5f);
    EXPECT_FALSE(isShown());
}

TEST_F(Minigame, HastyWrongClicksTakeTheCursor) {
    auto& board = Show<DummyMinigame>();
    ClickPenalty penalty(player->App(), board);
    for (float pause : {0.0f, 0.4f, 0.5f, 0.4f, 0.4f}) {
        EXPECT_FALSE(board.cursorFlight.IsRunning());
        penalty.Update(pause);
        penalty.OnWrongClick(10, 10);
    }
    EXPECT_TRUE(board.cursorFlight.IsRunning());
}

TEST_F(Minigame, ALevelThatDoesNotLoadIsLeftWithoutAWin) {
    ShowFile<DummyMinigame>("absent.xml");
    player->Wait(3);
    EXPECT_EQ(player->App().GetCurrentLevelName(), "Main Menu");
    EXPECT_FALSE(IsCompleted());
    EXPECT_NE(player->TakeErrors(), "");
}

TEST_F(Minigame, CanBeWonWhateverTheInterfaceFileHolds) {
    const std::string whole = game.Read(cInterface);
    std::vector<std::string> damaged{"", whole.substr(0, whole.size() / 2),
                                     "<Goal><Effect/></Goal><Sphere><Image/></Sphere>"};
    for (const char* number : {"0", "-1", "2000000000"})
        damaged.push_back(
            std::regex_replace(whole, std::regex(R"(([",])-?[0-9.]+(?=[",]))"), "$01" + std::string(number)));

    for (const std::string& content : damaged) {
        SCOPED_TRACE(content.substr(0, 300));
        game.Write(cInterface, content);
        auto& board = Show<DummyMinigame>(R"(<Recharge continue="1"/>)");
        board.OnHintRequested("");
        EXPECT_TRUE(player->WaitUntil([&] { return !board.IsHintShown(); }, 8));
        player->Look();
        player->Click(cSolution);
        EXPECT_TRUE(SeeOut(*player));

        Show<DummyTrick>().SetPanelText("Watch closely.");
        player->Wait(0.3f);
        player->Look();
    }
}

using Trick = WithDummy;

TEST_F(Trick, EndsThroughTheContinueButtonWithoutFanfare) {
    auto& board = Show<DummyTrick>();
    board.continueAfterSolve = true;
    player->Click(cSolution);
    player->Wait(3);
    EXPECT_EQ(deeds.wins, 0);
    player->Click(*board.continueButton);
    player->Wait(2);
    EXPECT_EQ(std::tuple(deeds.finishActions, deeds.wins, deeds.handBacks), std::tuple(1, 1, 1));
    EXPECT_EQ(player->TimesHeard("level_win"), 0);
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(Trick, ItsPanelWipesANewTextInAndScrollsALongOne) {
    auto& board = Show<DummyTrick>();
    const auto button = [&](int id) { return player->Find<IFaceButton>([&](auto& some) { return some.id == id; }); };
    IFaceButton &up = *button(K7TrickPanel::ScrollUp), &down = *button(K7TrickPanel::ScrollDown);
    EXPECT_FALSE(board.panel->IsChanging());
    board.SetPanelText("Choose a card, and keep it to yourself.");
    player->Wait(2);
    EXPECT_TRUE(up.disabled && down.disabled);

    std::string speech;
    for (int i = 0; i < 4; ++i) speech += "The cards know more than they tell, and I tell less than that. ";
    board.SetPanelText(speech);
    player->Wait(0.2f);
    player->KeepFrame("trick_wipe");
    player->TakeFocus();
    player->Wait(3);
    EXPECT_TRUE(board.panel->IsChanging());
    player->GiveFocus();
    ClickButton(*player, "BUTTON_RESUME_GAME");
    player->Wait(3);
    EXPECT_FALSE(board.panel->IsChanging());
    player->KeepFrame("trick");

    int steps = 0;
    for (; !down.disabled && steps < 20; ++steps) player->Click(down);
    EXPECT_TRUE(steps > 0 && steps < 5) << steps;
    for (; !up.disabled && steps > -20; --steps) player->Click(up);
    EXPECT_EQ(steps, 0);
}
