#include "game/frame/minigame/K7MinigameBoard.h"
#include "tests/player/plays/Boards.h"
#include "tests/talk/Stage.h"

// The chart room's talk and tutorial, on a board with the game's own play frame.
class Opening : public Stage {
protected:
    struct FramedBoard : K7MinigameBoard {
        using K7MinigameBoard::K7MinigameBoard;
        bool LoadGameFile(const std::string& path, XmlFile& game) override {  // it has no scene
            game.Load(path);
            return game.IsLoaded();
        }
        void DrawGame(Lumo::Graphics& graphics) override { graphics.DrawImage(picture.Get(), 0, 0); }
        Lumo::Ref<Lumo::DDImage> picture = LoadAppImageDefault("levels/chart_room/chart_room");
    };

    void SetUp() override {
        Open("<Nothing/>");
        player->App().Factory->LastRequested = "Chart Room";
        auto made = std::make_unique<FramedBoard>(player->App(), "levels/chart_room_story.xml");
        made->LoadInterface("levels/chart_room_meta.xml");
        framed = made.get();
        player->App().ShowScreen(std::move(made));
    }

    BaseBoard* framed = nullptr;
};

TEST_F(Opening, TalkAndTutorialAreClickedThrough) {
    int lines = 0, tips = 0;
    for (; player->Wait(2.5f), framed->IsTalking() && lines < 20; player->Click({512, 450}))
        player->KeepFrame("opening-line-" + std::to_string(++lines));
    for (; framed->IsTeaching() && tips < 20; player->Wait(2.5f)) {
        player->KeepFrame("opening-tip-" + std::to_string(++tips));
        const Rect spot = framed->GetTutorial()->GetCurrentSpot();
        player->Click({spot.x + spot.width / 2, spot.y + spot.height / 2});
    }
    EXPECT_GE(lines, 2);
    EXPECT_GE(tips, 2);
    EXPECT_TRUE(framed->IsReadyForInput());
    EXPECT_FALSE(Button("Skip tips"));
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(Opening, BothCanBeSkipped) {
    player->Wait(2.5f);
    ASSERT_TRUE(ClickButton(*player, "BUTTON_SKIP_DIALOG"));
    player->Wait(4.5f);
    ASSERT_TRUE(ClickButton(*player, "BUTTON_NO_MORE_TIPS"));
    player->Wait(1.5f);
    EXPECT_TRUE(framed->IsReadyForInput());
    EXPECT_FALSE(framed->IsInterfaceLocked(LockDialogFrame | LockTutorialFrame));
}
