#pragma once
#include <gtest/gtest.h>

#include "game/frame/hints/HintEffects.h"
#include "game/frame/minigame/FinishEffect.h"
#include "game/frame/minigame/K7MinigameBoard.h"
#include "game/frame/minigame/K7ProgressHintButton.h"
#include "game/frame/minigame/K7TrickBoard.h"
#include "game/graphic/pictures/AppImage.h"
#include "tests/player/EmptyStage.h"
#include "tests/player/plays/Boards.h"

// What a board has done; it outlives the board.
struct Deeds {
    int finishActions = 0, wins = 0, handBacks = 0, hints = 0;
};

constexpr Point cSolution{500, 300};

// A game that is solved by a click on one place, and then takes a second to finish.
template <class Base> class OneClick : public Base {
public:
    OneClick(BaseApp& app, Deeds& deeds) : Base(app, "dummy_story.xml"), deeds(deeds) { flourish.stopTime = 1; }

    using Base::continueAfterSolve;
    using Base::MouseDown;
    void MouseDown(int x, int y, int clickCode) override {
        Base::MouseDown(x, y, clickCode);
        if (Point{x, y} != cSolution) return;
        this->solved = true;
    }
    bool LoadGameFile(const std::string& path, XmlFile& game) override {  // it has no scene
        game.Load(path);
        return game.IsLoaded();
    }
    void LoadGame(XmlFile&, XmlFile&) override { this->solvedEffect = &flourish; }
    void DrawGame(Lumo::Graphics& graphics) override { graphics.DrawImage(picture.Get(), 0, 0); }

    void RunFinishActions() override { ++deeds.finishActions; }
    void OnLevelFinishing() override { ++deeds.wins; }
    void FinishLevel() override {
        ++deeds.handBacks;
        Base::FinishLevel();
    }

protected:
    Deeds& deeds;
    FinishEffect flourish;
    Lumo::Ref<Lumo::Image> picture = LoadAppImageDefault("levels/chart_room/chart_room");
};

using DummyTrick = OneClick<K7TrickBoard>;

class DummyMinigame : public OneClick<K7MinigameBoard> {
public:
    using OneClick::OneClick;

    void OnHintRequested(const std::string&) override {
        ++deeds.hints;
        StartHint().StartFlight(cSolution, 2, 120, 120);
    }
    void UpdateGame(float seconds) override { UpdateHint(seconds); }
};

class WithDummy : public testing::Test {
protected:
    static constexpr const char* cInterface = "interface/k7ispy/ispy.xml";

    WithDummy() {
        game.Append("levels.xml", R"(<Level name="Dummy" level_after="Main Menu"/>
                                     <Level name="Half" next_part="Main Menu"/>)");
        game.Write("dummy_story.xml", "<Nothing/>");
    }

    template <class B> B& Show(const std::string& elements = "", const std::string& level = "Dummy") {
        game.Write("dummy.xml", R"(<Goal id="GOAL_CHART_ROOM"/>)" + elements);
        return ShowFile<B>("dummy.xml", level);
    }
    template <class B> B& ShowFile(const std::string& path, const std::string& level = "Dummy") {
        player.reset();
        player = std::make_unique<Player>(game, cEmptyStage);
        deeds = {};
        player->App().Factory->LastRequested = level;
        auto board = std::make_unique<B>(player->App(), deeds);
        B& shown = *board;
        board->LoadInterface(path);
        player->App().SwitchEffect.reset();
        player->App().ShowBoard(level, false, std::move(board));
        return shown;
    }
    bool IsCompleted(const std::string& level = "Dummy") {
        return player->App().Profiles->GetCurrent().IsLevelCompleted(level);
    }

    SampleGame game;
    Deeds deeds;
    std::unique_ptr<Player> player;
};
