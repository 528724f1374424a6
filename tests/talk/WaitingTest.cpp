#include "tests/player/plays/Journal.h"
#include "tests/talk/Stage.h"

// Talk that comes due while something else is up.
class Waiting : public Stage {
protected:
    Waiting() {
        game.Append("story.txt", "\n\nBefore\nMirela: Zero.\n\nFirst\nMirela: One.\n\nSecond\nMirela: Two.\n\n");
    }
    void SetUp() override {
        Open(cCast + R"(<Help><Sequence name="tip"><Frames><spot x="360" y="400" w="200" h="190"/>
            <Frame text="BUTTON_YES" x="560" y="480" w="400" h="130"/></Frames></Sequence></Help>)");
    }
    std::string HearOut() {
        std::string heard;
        for (int clicks = 0; clicks < 20 && board->IsTalking(); ++clicks) {
            player->Wait(2.5f);
            heard += Shown();
            player->Click({512, 450});
        }
        return heard;
    }
};

TEST_F(Waiting, EachIsHeardOnceInTheOrderOfAsking) {
    const struct {
        const char* what;
        std::function<void()> begin, end;
        std::string heard;
    } cases[] = {
        {"nothing", [] {}, [] {}, "One.Two."},
        {"a lesson", [&] { board->ShowEventClue("tip"); }, [&] { ReadAndClick(); }, "One.Two."},
        {"other talk", [&] { board->PlayDialogByName("Before"); }, [] {}, "Zero.One.Two."},
        {"a pause", [&] { board->Pause(); }, [&] { board->ClosePauseDialog(); }, "One.Two."},
        {"the journal", [&] { player->App().ShowJournal(); }, [&] { CloseJournal(*player); }, "One.Two."},
    };
    for (const auto& [what, begin, end, heard] : cases) {
        SetUp();
        begin();
        for (const char* name : {"First", "Second", "First"}) board->PlayDialogByName(name);
        player->Wait(2.5f);
        EXPECT_TRUE(board->IsTalking()) << what;
        EXPECT_FALSE(board->IsReadyForInput()) << what;
        end();
        EXPECT_EQ(HearOut(), heard) << what;
        EXPECT_TRUE(player->WaitUntil([&] { return board->IsReadyForInput(); })) << what;
    }
}

TEST_F(Waiting, ItGoesWithItsBoard) {
    board->Pause();
    board->PlayDialogByName("First");
    player->App().ShowBoard("Wings", false);
    player->Wait(5);
    EXPECT_EQ(Shown(), "");
    EXPECT_TRUE(player->Screen<BaseBoard>()->IsReadyForInput());
}

TEST_F(Waiting, WhatTheStoryLacksIsReported) {
    board->PlayDialogByName("Nonsense");
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("Nonsense"));
    EXPECT_TRUE(board->IsReadyForInput());
}
