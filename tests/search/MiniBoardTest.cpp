#include "game/frame/buttons/IFaceButton.h"
#include "game/frame/buttons/RechargeSkipButton.h"
#include "game/frame/minigame/K7ProgressHintButton.h"
#include "game/search/boards/K7MiniIspyBoard.h"
#include "tests/search/SearchSitting.h"

class MiniBoard : public SearchSitting<K7MiniIspyBoard> {
protected:
    void Start(const std::string& recharge) {
        game.Replace("levels/boat_meta.xml", R"(<Recharge skip="180"/>)", recharge);
        Open(cLevel);
        ReadTutorial();
        player->Wait(1);
    }
    static constexpr const char* cLevel = "Oswin's Boat";
};

TEST_F(MiniBoard, HintsAreFreeAndRechargeWhenTheyAreOver) {
    game.Replace("pellan2/globals.xml", "<Mana ", R"(<Mana start="50" max="100"/><Unused )");
    Start("");
    const auto& button = *player->Find<K7ProgressHintButton>();
    ASSERT_TRUE(player->WaitUntil([&] { return !button.disabled; }));
    player->Click(button);
    player->Wait(1.5f);
    player->KeepFrame("mini hint");
    ASSERT_TRUE(board->GetInterface().GetActiveHint());
    EXPECT_TRUE(button.disabled && !button.IsCharging());
    EXPECT_TRUE(player->WaitUntil([&] { return button.IsCharging(); }));
    EXPECT_FALSE(board->GetInterface().GetActiveHint());
    EXPECT_EQ(player->App().Mana, 50);
}

TEST_F(MiniBoard, HearsClicksWhereverItsFrameIsClear) {
    Start("");
    const struct {
        Point at;
        int wrongClicks;
    } clicks[] = {
        {{500, 6}, 0}, {{300, 760}, 0}, {{958, 650}, 0}, {{45, 622}, 1}};  // the last where others have a flask
    for (const auto& [at, wrongClicks] : clicks) {
        player->Click(at);
        EXPECT_EQ(player->TimesHeard("wrong_click"), wrongClicks) << at.x;
    }
}

TEST_F(MiniBoard, GivesAllThatItsGoalNamesInAnyOrder) {
    Start("");
    for (const ispy::Object* thing : board->GetLevel().objects)
        EXPECT_TRUE(!thing->isTaskObject || FindPointOn(*player, *thing)) << thing->name;
}

TEST_F(MiniBoard, OffersNoSkipUnlessItsFileDoes) {
    for (const char* recharge : {"", R"(<Recharge skip="1" noskip="1"/>)"}) {
        const std::string meta = game.Read("levels/boat_meta.xml");
        Start(recharge);
        EXPECT_FALSE(board->skipButton->visible) << recharge;
        game.Write("levels/boat_meta.xml", meta);
    }
}

TEST_F(MiniBoard, IsSkippedOnceTheButtonHasCharged) {
    Start(R"(<Recharge skip="5"/>)");
    player->Click(*board->skipButton);
    player->Wait(5);
    EXPECT_FALSE(IsWon(cLevel));
    player->Click(*board->skipButton);
    EXPECT_TRUE(SeeOut(*player));
    EXPECT_TRUE(IsWon(cLevel));
}

TEST_F(MiniBoard, ASkipWaitsForWhatFliesAndEndsTheHint) {
    Start(R"(<Recharge skip="0.5"/>)");
    const auto& hint = *player->Find<K7ProgressHintButton>();
    ASSERT_TRUE(player->WaitUntil([&] { return !hint.disabled; }));
    const auto thing =
        std::ranges::find_if(board->GetLevel().objects, [](const ispy::Object* each) { return each->isTaskObject; });
    player->Click(hint);
    ClickOn((*thing)->name);
    player->Click(*board->skipButton);
    ASSERT_TRUE(player->WaitUntil([&] { return board->IsLevelFinished(); }, 5));
    EXPECT_TRUE(board->GetInterface().IsIdle());
    EXPECT_FALSE(board->GetInterface().GetActiveHint());
}

TEST_F(MiniBoard, TheSkipButtonOfACloseUpSkipsOnlyThat) {
    Start(R"(<Recharge skip="30"/><StartActions action="sublocation" location="chest"/>
        <SubLocation name="chest" type="embedded_ispy" modal="1" skip="1" skip_time="0.5">
          <OnSkip action="sublocation" location="chest" show="0"/></SubLocation>)");
    player->Wait(2);
    for (int click = 0; click < 2; ++click) player->Click(*board->skipButton);
    player->Wait(3);
    EXPECT_FALSE(board->GetInterface().LastSubLocation());
    EXPECT_FALSE(IsWon(cLevel));
    EXPECT_TRUE(board->skipButton->visible && board->skipButton->disabled);  // the level's own
}

TEST_F(MiniBoard, RunsItsFinishOnceAndWaitsForContinue) {
    Start(
        R"(<Recharge skip="0.5" continue="1"/><FinishActions><Action name="changeflag" set="over" sound="spell1"/></FinishActions>)");
    player->Click(*board->skipButton);
    player->Wait(3);
    player->KeepFrame("mini continue");
    EXPECT_EQ(player->TimesHeard("spell1"), 1);
    EXPECT_FALSE(board->IsLevelFinished() || board->skipButton->visible);
    EXPECT_TRUE(IsWon(cLevel));
    player->Click(*board->continueButton);
    EXPECT_TRUE(board->IsLevelFinished());
    player->Wait(1.2f);
    EXPECT_FALSE(board->continueButton->visible);
    EXPECT_TRUE(SeeOut(*player));
}
