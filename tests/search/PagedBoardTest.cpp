#include "game/graphic/effectors/AlphaEffector.h"
#include "game/search/boards/K7ISpyMultiScreenBoard.h"
#include "tests/player/EmptyStage.h"
#include "tests/search/SearchSitting.h"

class PagedBoard : public SearchSitting<K7ISpyMultiScreenBoard> {
protected:
    void PlayUntilThePageTurns() {
        Open("Fish Market");
        ReadTutorial();
        for (int move = 0; move < 20 && !board->IsTurning() && MakeSearchMove(*player);) ++move;
        ASSERT_TRUE(player->WaitUntil([&] { return board->IsTurning(); }));
    }
    void Change(const std::string& text, const std::string& by) {
        game.Replace("levels/fish_market_meta.xml", text, by);
    }
    std::vector<std::string> Listed() const {
        std::vector<std::string> names;
        for (int cell = 0; cell < board->GetTaskPanel().CellCount(); ++cell)
            if (const ispy::TaskData* task = board->GetTaskPanel().TaskInCell(cell)) names.push_back(task->name);
        return names;
    }
};

TEST_F(PagedBoard, ListsOnePageAndTurnsWithItsDialog) {
    PlayUntilThePageTurns();
    EXPECT_TRUE(board->IsTalking());
    EXPECT_TRUE(Thing("egg_2").found && Thing("leek").found);
    EXPECT_FALSE(Thing("egg_3").found) << "a task that goes on on the next page does not hold this one";
    player->Wait(1.8f);
    player->KeepFrame("page turn");
    player->Wait(3);
    EXPECT_EQ(player->App().CursorPinCount, 0);
    EXPECT_THAT(Listed(), testing::IsEmpty());

    ASSERT_TRUE(ClickThrough(*player));
    player->Wait(2);
    player->KeepFrame("second page");
    EXPECT_EQ(board->GetPages().GetCurrentPage(), 1);
    EXPECT_THAT(Listed(), testing::SizeIs(8));
    EXPECT_TRUE(WinSearch(*player));
}

TEST_F(PagedBoard, ScrollsToItsEndWithoutADialog) {
    Change("scroll_dlg=", "unused=");
    PlayUntilThePageTurns();
    EXPECT_FALSE(board->IsTalking());
    ASSERT_TRUE(player->WaitUntil([&] { return !board->IsTurning(); }, 3));
    EXPECT_EQ(board->GetPages().scrollX, 1024);
    EXPECT_EQ(player->App().CursorPinCount, 0);
    EXPECT_THAT(Listed(), testing::SizeIs(8));
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(PagedBoard, TurnsInTheDarkUnlessItsFileSaysHowDark) {
    Change("fade_color=", "unused=");
    PlayUntilThePageTurns();
    player->Wait(0.8f);
    EXPECT_EQ(player->Look()->GetBits()[300 * 1024 + 500] & 0xFFFFFF, 0u);
}

TEST_F(PagedBoard, WaitsUntilThePlayerLetsGo) {
    game.Write("pages.xml", R"(<Pages count="2"/><Layer name="cup" path="levels/fish_market/leek" x="100" y="300"/>
        <Layer name="crate" path="levels/fish_market/leek" x="400" y="300"/><Layer name="oar" path="levels/fish_market/leek" x="1424" y="300"/>)");
    game.Write("pages_meta.xml", R"(<Object name="cup"><Tarvik/></Object><Object name="oar"><Tarvik/></Object>
        <Object name="crate"><Drag drop_area="600,100,200,200" destination="650,150"/></Object>)");
    game.Append("levels.xml", R"(<Level name="Pages" type="K7ISpyMultiScreen" xml_cfg_path="pages.xml"/>)");
    Open("Pages");
    ClickOn("cup");
    player->Press(FindPointOn(*player, Thing("crate")).value());
    player->Wait(6);
    EXPECT_FALSE(board->IsTurning());
    player->Move({700, 200});
    player->Release({700, 200});
    ASSERT_TRUE(player->WaitUntil([&] { return board->GetPages().GetCurrentPage() == 1; }));
    EXPECT_EQ(Thing("crate").CurrentStateLayer()->GetRect().x, 650);
}

TEST_F(PagedBoard, TurnsBackForWhatHadToWait) {
    game.Append("levels/fish_market_meta.xml", R"(<Dependency task="leek" tasks="pie"/>)");
    PlayUntilThePageTurns();
    EXPECT_FALSE(Thing("leek").found);
    EXPECT_TRUE(WinSearch(*player));
}

TEST_F(PagedBoard, TurnsBackToOpenAJarWithAnItemOfTheNextPage) {
    Change(R"(<Tarvik task_name="matches"/>)", R"(<Tarvik task_name="matches"/><Inventory/>)");
    Change(R"(<Tarvik task_name="honey"/>)", R"(<Apply object="matches" action="completetask" task="honey"/>
        <Click action="sublocation" location="jar"/>)");
    game.Append("levels/fish_market_meta.xml", R"(<Task name="honey" object="honey"/>
        <Dependency task="honey" tasks="matches"/><Dependency task="cheese" tasks="honey"/>
        <SubLocation name="jar" type="embedded_ispy" gate="honey"><Layer name="cheese"/><Object name="cheese"/></SubLocation>)");
    Open("Fish Market");
    EXPECT_TRUE(WinSearch(*player));
}

TEST_F(PagedBoard, GivesTheMouseBackWhenItIsLeftInMidScroll) {
    PlayUntilThePageTurns();
    player->Wait(1.5f);
    ASSERT_EQ(player->App().CursorPinCount, 1);
    player->App().GoToMainMenu();
    ASSERT_TRUE(player->WaitUntil([&] { return !player->Screen<K7ISpyMultiScreenBoard>(); }));
    EXPECT_EQ(player->App().CursorPinCount, 0);
    EXPECT_FALSE(IsWon("Fish Market"));
}

TEST_F(PagedBoard, DoesNotWaitForEffectsOnOtherPages) {
    game.Write("pages.xml", R"(<Pages count="2"/><Layer name="near"/><Layer name="far" x="1500"/>)");
    game.Write("pages_meta.xml", "<Nothing/>");
    player.emplace(game, cEmptyStage);
    ispy::MultiScreenLevel pages;
    XmlFile meta;
    ASSERT_TRUE(pages.Load("pages.xml", meta));
    pages.waitForEffects = true;
    for (const auto& [layer, isDone] : {std::pair("far", true), {"near", false}}) {
        pages.FindLayer(layer)->graphic->AddEffector(new graphic::AlphaEffector({0, 5}, 0, 255));
        EXPECT_EQ(pages.AllEffectsDone(), isDone);
    }
}

TEST_F(PagedBoard, HintsOnlyAtThisPage) {
    Open("Fish Market");
    ReadTutorial();
    const K7TaskShowerBase& list = board->GetTaskPanel();
    for (int attempt = 0; attempt < 30 * list.CellCount(); ++attempt)
        EXPECT_TRUE(board->GetPages().PageHasObject(list.PickHintTarget(attempt % list.CellCount())));
}

TEST_F(PagedBoard, IsWonByFollowingHints) {
    Open("Fish Market");
    EXPECT_TRUE(WinSearchByHints(*player));
}

TEST_F(PagedBoard, ChargesWildClicksOnce) {
    Open("Fish Market");
    ReadTutorial();
    for (int click = 0; click < 4; ++click) player->Click({500, 30});
    EXPECT_EQ(board->result.penaltyCount, 1);
}
