#include "framework/app/basics/Helpers.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/frame/buttons/RechargeSkipButton.h"
#include "game/frame/minigame/K7ProgressHintButton.h"
#include "game/ispy/Level.h"
#include "game/minigames/swaps/blocks/K7SwapBoard.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Swaps.h"
#include "tests/swaps/Seeds.h"

class BlockSwap : public testing::TestWithParam<unsigned> {
protected:
    using Stage = K7SwapBoard::Stage;
    using Cell = SwapBlocks::Cell;
    static constexpr const char* cMeta = "minigames/chapel_window_meta.xml";

    BlockSwap() { game.Replace("levels.xml", R"(level_after="Ferry Landing")", R"(level_after="ENDING_MOVIE")"); }

    // Only the first "Swap" of a file counts. The panes that it leaves out stay in place, so the others can be reached.
    void KeepBlocks(int count) {
        std::string swap = "<Swap select='ps/chapel/chosen.ps'>";
        for (int i = 0; i < count; ++i) swap += StrFormat("<Cell layer='pane_%d_1' inplace='pane_%d_1_lit'/>", i, i);
        game.Write(cMeta, swap + "</Swap>" + game.Read(cMeta));
    }
    void Begin(unsigned seed = 1) {
        player.reset();
        player = std::make_unique<Player>(game, Sitting{.level = "Chapel Window", .seed = seed, .drawEvery = 400});
        ASSERT_TRUE(ClickThrough(*player));
        ASSERT_TRUE(player->WaitFor<TutorialSequence>());
        player->Wait(0.6f);
        player->KeepFrame("chapel tutorial");
        ASSERT_TRUE(ClickThrough(*player));
        board = player->Screen<K7SwapBoard>();
    }
    std::vector<const Cell*> Astray() const {
        std::vector<const Cell*> astray;
        for (const Cell& cell : board->GetBlocks().GetCells())
            if (!cell.IsHome()) astray.push_back(&cell);
        return astray;
    }
    void Click(const Cell* cell) { ClickPlace(*player, cell->position); }
    void ClickLayer(const char* name) { ClickPlace(*player, board->scene->FindLayer(name)->GetPosition()); }
    void AskForHint() {
        ASSERT_TRUE(player->WaitUntil([this] { return !board->hintButton->disabled; }));
        player->Click(*board->hintButton);
    }
    bool IsWon() { return player->App().Profiles->GetCurrent().IsLevelCompleted("Chapel Window"); }

    SampleGame game;
    std::unique_ptr<Player> player;
    K7SwapBoard* board = nullptr;
};

TEST_P(BlockSwap, IsWonAfterWildClicksWhileBlocksGlide) {
    Begin(GetParam());
    for (int click = 0; click < 150; ++click) {
        player->Click({170 + Rand(690), 80 + Rand(500)}, Rand(5) ? Player::Left : Player::Right);
        player->Wait(0.05f);
    }
    EXPECT_TRUE(WinBlockSwap(*player));
    EXPECT_TRUE(IsWon());
    EXPECT_EQ(player->TakeErrors(), "");
}

INSTANTIATE_TEST_SUITE_P(Seed, BlockSwap, Seeds());

TEST_F(BlockSwap, AClickChoosesASecondLetsGoOrSwaps) {
    Begin();
    const Cell *a = Astray()[0], *b = Astray()[9];
    const FloatPoint placeA = a->position, placeB = b->position;
    Click(a);
    EXPECT_EQ(board->GetBlocks().GetSelected(), a);
    player->Wait(0.5f);
    player->KeepFrame("chapel chosen");
    Click(a);
    EXPECT_EQ(board->GetBlocks().GetSelected(), nullptr);

    Click(a);
    Click(b);
    player->Wait(0.4f);
    ClickPlace(*player, placeA);
    EXPECT_EQ(board->GetBlocks().GetSelected(), nullptr);
    player->Wait(0.7f);
    EXPECT_EQ(a->layer->GetPosition(), placeB);
    EXPECT_EQ(b->layer->GetPosition(), placeA);
    EXPECT_EQ(player->TimesHeard("block_swap"), 1);
    EXPECT_EQ(player->TimesHeard("select"), 2);
}

TEST_F(BlockSwap, ABlockIsInPlaceOnlyOnceItHasArrivedAndThenStays) {
    Begin();
    const Cell* first = Astray()[0];
    SwapOneBlock(*player);
    player->Wait(0.5f);
    const auto astray = Astray();
    SwapOneBlock(*player);
    ASSERT_TRUE(player->WaitUntil([&] { return first->inPlace; }));
    const auto second = std::ranges::find_if(astray, &Cell::IsHome);
    ASSERT_NE(second, astray.end());
    EXPECT_FALSE((*second)->inPlace);
    Click(first);
    EXPECT_EQ(board->GetBlocks().GetSelected(), nullptr);
    player->Wait(0.6f);
    EXPECT_TRUE(first->inPlaceLayer->visible);
    EXPECT_FALSE(first->layer->visible);
}

TEST_F(BlockSwap, HintsPreferASwapThatSendsBothHome) {
    Begin();
    const auto mendsTwo = [](const Cell* a, const Cell* b) { return a->home == b->position && b->home == a->position; };
    AskForHint();
    player->Wait(1.5f);
    player->KeepFrame("chapel hint");
    EXPECT_TRUE(board->IsHintShown() && board->hintButton->disabled);
    while (const auto swap = board->GetBlocks().FindGoodSwap()) {
        bool couldMendTwo = false;
        for (const Cell* a : Astray())
            for (const Cell* b : Astray()) couldMendTwo |= mendsTwo(a, b);
        EXPECT_EQ(mendsTwo(swap->first, swap->second), couldMendTwo);
        Click(swap->first);
        Click(swap->second);
        ASSERT_TRUE(swap->second->IsHome());
        if (Astray().empty()) AskForHint();  // while the last two glide
        if (Astray().size() == 10) player->KeepFrame("chapel half done");
        player->Wait(1.1f);
    }
    EXPECT_FALSE(board->IsHintShown());
    EXPECT_TRUE(board->GetBlocks().IsAssembled());
}

TEST_F(BlockSwap, GoesThroughItsStages) {
    Begin();
    for (int move = 0; move < 30 && !Astray().empty(); ++move) {
        SwapOneBlock(*player);
        player->Wait(1.1f);
    }
    ASSERT_EQ(board->GetStage(), Stage::Assembled);
    player->Wait(1.5f);
    player->KeepFrame("chapel assembled");
    EXPECT_EQ(player->TimesHeard("block_light_loop"), 1);
    ClickLayer("ferry");
    EXPECT_EQ(board->GetClickOrder().GetLitCount(), 0);

    ASSERT_TRUE(player->WaitUntil([&] { return board->GetStage() == Stage::Clicking; }, 3));
    player->Wait(1);
    player->KeepFrame("chapel marks");
    EXPECT_TRUE(board->IsTeaching());
    ASSERT_TRUE(ClickThrough(*player));

    const ClickOrder& order = board->GetClickOrder();
    ClickLayer("buoy");
    EXPECT_FALSE(order.IsDark());
    EXPECT_TRUE(player->WaitUntil([&] { return order.IsDark(); }, 1));
    for (const char* mark : {"ferry", "seal", "whole"}) ClickLayer(mark);
    EXPECT_EQ(order.GetLitCount(), 2);
    AskForHint();
    player->Wait(1.5f);
    player->KeepFrame("chapel two lit");
    EXPECT_TRUE(board->IsHintShown());
    ClickLayer("wreck");
    EXPECT_EQ(order.GetLitCount(), 0);
    EXPECT_TRUE(order.IsDark());

    for (const char* mark : {"ferry", "seal", "buoy", "wreck", "lighthouse"}) ClickLayer(mark);
    EXPECT_EQ(board->GetStage(), Stage::OrderDone);
    EXPECT_EQ(player->TimesHeard("block_lit1"), 7);
    ASSERT_TRUE(player->WaitUntil([&] { return board->GetStage() == Stage::Final; }, 4));
    EXPECT_FALSE(order.IsDark()) << "the marks turn to gold while they shine";
    player->Wait(2);
    player->KeepFrame("chapel final");
    EXPECT_FALSE(board->solved);
    EXPECT_TRUE(SeeOut(*player) && IsWon());
}

TEST_F(BlockSwap, CanBeSkipped) {
    game.Replace(cMeta, R"(skip="120")", R"(skip="1")");
    Begin();
    player->Wait(2);
    player->Click(*board->skipButton);
    player->Wait(1);
    EXPECT_TRUE(board->scene->FindLayer("whole")->visible);
    EXPECT_TRUE(SeeOut(*player) && IsWon());
}

TEST_F(BlockSwap, ItsLightsFallSilentWhenTheyAreSkipped) {
    KeepBlocks(2);
    game.Replace(cMeta, R"(skip="120")", R"(skip="1")");
    Begin();
    player->Wait(2);
    SwapOneBlock(*player);
    ASSERT_TRUE(player->WaitUntil([&] { return board->GetStage() == Stage::Assembled; }, 2));
    player->Click(*board->skipButton);
    ASSERT_TRUE(player->WaitUntil([&] { return board->IsLevelFinished(); }, 1));
    EXPECT_EQ(board->GetStage(), Stage::Assembled);
    EXPECT_EQ(player->TimesHeard("fading block_light_loop"), 1);
}

TEST_F(BlockSwap, TheDevelopersKeyJumpsToTheEnd) {
    Begin();
    EXPECT_TRUE(board->DebugKey('F'));
    EXPECT_EQ(board->GetStage(), Stage::Final);
    EXPECT_TRUE(SeeOut(*player) && IsWon());
}

TEST_F(BlockSwap, TwoBlocksNeverBeginAtHome) {
    KeepBlocks(2);
    Begin();
    for (int deal = 0; deal < 20; ++deal) {
        ispy::Level scene;
        XmlFile meta;
        ASSERT_TRUE(scene.Load("minigames/chapel_window.xml", meta));
        EXPECT_FALSE(SwapBlocks(meta.GetChild("Swap"), scene).IsAssembled());
    }
}

TEST_F(BlockSwap, PassesOverStagesWithNothingToDo) {
    KeepBlocks(1);
    game.Write(cMeta, "<ClickOrder/>" + game.Read(cMeta));
    Begin();
    EXPECT_TRUE(SeeOut(*player) && IsWon());
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("needs two"));
}

TEST_F(BlockSwap, TellsMistakesAndCanStillBeWon) {
    const Mistake mistakes[] = {
        {R"(layer="pane_0_0")", R"(layer="gone")", R"(no layer "gone")"},
        {R"(inplace="pane_1_0_lit")", R"(inplace="lost")", R"(no layer "lost")"},
        {R"(layer="pane_3_0")", R"(layer="pane_2_0")", "is a block already"},
        {R"(inplace="pane_4_0_lit")", R"(inplace="pane_5_0")", "is a block itself"},
        {R"(layer="seal")", R"(layer="ferry")", "is a button already"},
        {R"(layer="lighthouse")", R"(layer="pane_0_1")", "cannot be a button"},
        {R"(order="3")", R"(order="2000000000")", "without a gap"},
        {"chapel_window/buoy.ps", "chapel_window/none.ps", "none.ps"},
    };
    for (const Mistake& mistake : mistakes) game.Replace(cMeta, mistake.text, mistake.by);
    Begin();
    EXPECT_TRUE(WinBlockSwap(*player) && IsWon());
    const std::string told = player->TakeErrors();
    for (const Mistake& mistake : mistakes) EXPECT_THAT(told, testing::HasSubstr(mistake.told));
}

TEST_F(BlockSwap, LeavesWithoutAWinWhenItsSceneDoesNotLoad) {
    game.Remove(cMeta);
    player = std::make_unique<Player>(game, Sitting{.level = "Chapel Window"});
    player->Wait(8);
    EXPECT_EQ(player->Screen<K7SwapBoard>(), nullptr);
    EXPECT_FALSE(IsWon());
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("chapel_window_meta.xml"));
}
