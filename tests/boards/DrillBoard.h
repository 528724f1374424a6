#pragma once
#include <gtest/gtest.h>

#include <array>
#include <vector>

#include "game/boards/BaseBoard.h"
#include "game/boards/panels/InterfaceItems.h"
#include "game/boards/panels/InterfaceScore.h"
#include "game/boards/panels/InterfaceTimer.h"
#include "game/boards/panels/MinigamesButtons.h"
#include "game/graphic/ZoomHandler.h"
#include "game/graphic/pictures/AppImage.h"
#include "tests/player/plays/Boards.h"

// A minigame without a puzzle, with all the panels of one. The tests do for it what its rules would.
class DrillBoard : public BaseBoard {
public:
    explicit DrillBoard(BaseApp& app) : BaseBoard(app, "drill.xml", "") {
        interfaceTimer = &timer;
        minigameButtons = &buttons;
        SetTopEffects(&score);
        SetMinigameHint("shuffle");
    }

    std::string GetSubtype() const override { return "Drill"; }
    void StartPlay() override { ++starts; }
    void Update() override {
        timer.Advance(0.01f);
        score.Update(0.01f);
        BaseBoard::Update();
    }
    void DrawGame(Lumo::Graphics& graphics) override { graphics.DrawImage(picture.Get(), 0, 0); }
    void DrawInterface(Lumo::Graphics& graphics) override {
        timer.Draw(graphics);
        score.Draw(graphics);
        items.Draw(graphics);
    }
    bool OnUseHint() override { return ++hints != 1; }
    void OnClueDialogClosed() override { ++cluesClosed; }
    bool IsLastMoveMade() const override { return isSolved; }
    int GetStatistic(int index) const override { return statistics[size_t(index)]; }
    int GetShopValue(int index) const override { return purse[size_t(index)]; }
    void SetShopValue(int index, int value) override { purse[size_t(index)] = value; }
    void CreateLevelFinishedEffect() override {
        waved ? CreateWavedFinishEffect() : BaseBoard::CreateLevelFinishedEffect();
    }
    void AfterFinishEffect() override { ShowStatsDialog(); }
    void OnDetached(Lumo::WidgetManager* oldManager) override {
        BaseBoard::OnDetached(oldManager);
        if (HasHandedBack()) {
            EXPECT_EQ(GetPauseCount(), int(pausedByWindow));
        }
    }

    InterfaceTimer timer{app, 300};
    MinigamesButtons buttons{app, *this};
    InterfaceScore score{app, "drill.xml"};
    InterfaceItems items{app, "drill.xml"};
    Lumo::Ref<Lumo::DDImage> picture = LoadAppImageDefault("levels/chart_room/chart_room");
    std::array<int, 5> statistics{3, 2, 1, 4, 70}, purse{};
    int starts = 0, hints = 0, cluesClosed = 0;
    bool waved = false, isSolved = false;
};

struct LevelLog : BaseStatistics {
    void LevelStart(const std::string& scene) override { started.push_back(scene); }
    void LevelEnd(const LevelResult& result) override { ended.push_back(result); }

    std::vector<std::string> started;
    std::vector<LevelResult> ended;
};

class DrillTest : public testing::Test {
protected:
    DrillTest() {
        game.Append("levels.xml",
                    "<Level name='Drill' type='Maze' level_after='Next'/><Level name='Next' type='Maze' "
                    "level_after='Third'/><Level name='Third' type='Maze'/><Level name='Lobby' type='Maze'/>");
        game.Append("story.txt", "\n\nDrill_BEGIN\nMirela: Ready?\n\nDrill_END\nMirela: Done.\n\n");
        const std::string tip = "<Frames><spot x='400' y='300' w='200' h='100'/><Frame x='400' y='350' w='300' h='100' "
                                "text='SHOP_HELP'/></Frames></Sequence>";
        game.Write("drill.xml",
                   "<Characters><character name='Mirela' x='100' y='168' shift='-420'/></Characters>"
                   "<Clue text='GOAL_BOAT'/><score x='80' y='480'/><items x='180' y='480'/>"
                   "<GoalText x='20' y='20' width='300' height='90' font='fonts/Names18.txt' font_color='FBE3B4FF' "
                   "text='GOAL_CHART_ROOM'/><Tutorial delay='1'><Sequence>" +
                       tip + "</Tutorial><Help><Sequence>" + tip + "<Sequence name='once' use_subtype='1'>" + tip +
                       "<Sequence name='often' always='1'>" + tip + "</Help>");
    }

    void Sit(Sitting sitting = {}) {
        sitting.level = "Lobby";
        sitting.drawEvery = 200;
        player.reset();
        player = std::make_unique<Player>(game, sitting);
        player->App().SetEyeCandies(false);  // no transitions
        player->TakeErrors();
    }
    std::unique_ptr<DrillBoard> Build() {
        player->App().Factory->LastRequested = "Drill";
        return std::make_unique<DrillBoard>(player->App());
    }
    void Show(std::unique_ptr<DrillBoard> built, bool replay = false) {
        board = built.get();
        player->App().ShowBoard("Drill", replay, std::move(built));
        player->Wait(0.02f);
        player->App().Stats.reset(log = new LevelLog);
        player->App().SetEyeCandies(true);
    }
    // Past its talk and its tutorial.
    void Begin(const Sitting& sitting = {}) {
        Sit(sitting);
        Show(Build());
        ASSERT_TRUE(ClickThrough(*player));
        player->Wait(1.1f);
        ASSERT_TRUE(ClickThrough(*player));
    }
    PlayerProfile& Profile() { return player->App().Profiles->GetCurrent(); }
    void ExpectOneHandBack() {
        player->Wait(6);
        EXPECT_EQ(log->started, std::vector<std::string>{"Next"});
        ASSERT_EQ(log->ended.size(), 1u);
        EXPECT_EQ(log->ended[0].result, LevelResult::Won);
        EXPECT_TRUE(Profile().IsLevelCompleted("Drill"));
        EXPECT_FALSE(Profile().IsLevelCompleted("Next"));
        EXPECT_EQ(player->App().CursorPinCount, 0);
    }

    SampleGame game;
    std::unique_ptr<Player> player;
    DrillBoard* board = nullptr;
    LevelLog* log = nullptr;
};

// Blocks the mouse, and holds the zoom for as long as `waits` is true.
struct DrillZoom : ZoomHandler {
    ZoomState OnZoomState(ZoomState state) override {
        states.push_back(state);
        return waits && state == ZoomState::Holding ? ZoomState::WaitingForClick : state;
    }
    ZoomState Update(ZoomState state, float) override {
        return !waits && state == ZoomState::WaitingForClick ? ZoomState::ZoomingOut : state;
    }
    void Draw(Lumo::Graphics&) override {}
    bool BlocksInput() const override { return true; }

    bool waits = false;
    std::vector<ZoomState> states;
};
