#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <optional>

#include "game/boards/BaseBoard.h"
#include "game/boards/talk/DialogSequence.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/frame/WidgetSlides.h"
#include "game/graphic/pictures/AppImage.h"
#include "tests/player/Player.h"

inline const std::string cCast = R"(<Characters>
  <character name="Mirela" x="100" y="168" shift="-420"/><character name="Quillan" x="712" y="168" shift="332"/>
  <character name="Oswin" x="712" y="168" shift="332"/><character name="Ilka" x="712" y="168" shift="332"/>
  <character name="Tobbe" x="712" y="168" shift="332"/></Characters>)";

// A board that is only a picture, and notes what its sequences report. Of a play frame it has only the skip buttons.
class StageBoard : public BaseBoard, public ToolTipSequenceHandler {
public:
    explicit StageBoard(BaseApp& app) : BaseBoard(app, "stage.xml", ""), slides(app) {}

    void PlayStartSequence() override {}
    void DrawGame(Lumo::Graphics& graphics) override { graphics.DrawImage(picture.Get(), 0, 0); }
    void Update() override {
        BaseBoard::Update();
        if (!hasFrame) return;
        for (auto [lock, button] : {std::pair{LockTutorialFrame, tutorialWidget}, {LockDialogFrame, dialogWidget}})
            if (button && (requestedLocks ^ appliedLocks) & lock)
                slides.Start(*button, requestedLocks & lock ? WidgetSlides::In : WidgetSlides::Out, true);
        appliedLocks = requestedLocks;
        slides.Update(0.01f);
    }
    void ChangeInputBlock(bool raise) override {
        BaseBoard::ChangeInputBlock(raise);
        covered += raise ? 1 : -1;
    }

    void OnFrameDone(int, int group, int frame) override {
        told += std::to_string(group) + std::to_string(frame) + " ";
    }
    void OnSequenceFinished(int) override {
        told += "end ";
        if (atEnd) std::exchange(atEnd, nullptr)();
    }
    void OnNext() override { told += "next "; }
    void OnYes() override { told += "yes "; }
    void OnNo() override { told += "no "; }
    void OnTutorialEvent(const std::string& name) override { told += name + " "; }

    std::string told;
    std::function<void()> atEnd;
    int covered = 0;
    bool hasFrame = true;

private:
    Lumo::Ref<Lumo::DDImage> picture = LoadAppImageDefault("levels/chart_room/chart_room");
    WidgetSlides slides;
};

class Stage : public testing::Test {
protected:
    void Open(const std::string& storyFile, bool is3D = true) {
        player.reset();
        game.Append("levels.xml", R"(<Level name="Wings" type="Maze"/>)");
        game.Write("stage.xml", storyFile);
        player.emplace(game, Sitting{.level = "Wings", .is3D = is3D});
        player->Wait(3);
        player->TakeErrors();
        auto made = std::make_unique<StageBoard>(player->App());
        board = made.get();
        player->App().ShowScreen(std::move(made));
    }
    std::string Shown() {  // the text of the topmost box
        const PopUpBox* box = player->Find<PopUpBox>();
        return box ? box->body : "";
    }
    void ReadAndClick(Point at = {512, 450}) {
        player->Wait(2.5f);
        player->Click(at);
    }
    Lumo::ButtonWidget* Button(const std::string& label) {
        return player->Find<Lumo::ButtonWidget>([&](Lumo::ButtonWidget& button) { return button.label == label; });
    }

    SampleGame game;
    std::optional<Player> player;
    StageBoard* board = nullptr;
};
