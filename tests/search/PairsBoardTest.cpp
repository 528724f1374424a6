#include "game/frame/sphere/MagicWandCounter.h"
#include "game/search/boards/K7ISpyPairsBoard.h"
#include "game/search/variants/K7PairsInterface.h"
#include "tests/search/SearchSitting.h"

class PairsBoard : public SearchSitting<K7ISpyPairsBoard> {
protected:
    using Step = K7ISpyPairsBoard::Step;
    void OpenWithBoots() {  // on the list from the start, beside lock and key
        game.Append("levels/rope_loft_meta.xml", R"(<Dependency task="two_boots" priority="1"/>)");
        Open("Rope Loft");
    }
    void MakeTutorialPlain() { game.Replace("levels/rope_loft_story.xml", "interactive=", "unused="); }
    ispy::Object* Selected() const { return dynamic_cast<K7PairsInterface&>(board->GetInterface()).GetSelected(); }
};

TEST_F(PairsBoard, SelectsOneAndTakesItWithItsPartner) {
    MakeTutorialPlain();
    OpenWithBoots();
    ReadTutorial();
    ClickOn("key");
    EXPECT_EQ(Selected(), &Thing("key"));
    ClickOn("key");
    EXPECT_EQ(Selected(), nullptr);
    ClickOn("key");
    ClickOn("boot_2");
    EXPECT_EQ(Selected(), &Thing("boot_2"));
    EXPECT_EQ(player->TimesHeard("object_click"), 3);
    EXPECT_EQ(board->GetInterface().GetHintTarget(), &Thing("boot_1"));
    player->Wait(1);
    player->KeepFrame("pair selected");
    ClickOn("boot_1");
    player->Wait(1.2f);
    player->KeepFrame("pair in flight");
    ASSERT_TRUE(player->WaitUntil([&] { return !board->GetTaskPanel().FindTask("two_boots"); }));
    EXPECT_EQ(board->wandCounter->queue.GetShownCount(), board->GetLeftCountText());
    EXPECT_FALSE(Selected() || Thing("key").found);
    EXPECT_EQ(player->TimesHeard("wrong_click"), 0);
    EXPECT_EQ(player->TimesHeard("object_found"), 1);
    ClickOn("key");
    ClickOn("padlock");
    EXPECT_EQ(player->TimesHeard("object_found"), 2);
}

TEST_F(PairsBoard, TutorialInsistsOnTheFirstPair) {
    OpenWithBoots();
    ASSERT_TRUE(player->WaitUntil([&] { return board->GetTutorialStep() == Step::Explaining; }));
    player->Wait(2);
    player->KeepFrame("pairs explained");
    ASSERT_TRUE(ClickThrough(*player));
    player->Wait(1.5f);
    player->KeepFrame("pairs practised");
    ClickOn("boot_1");
    EXPECT_EQ(Selected(), nullptr);
    ClickOn("key");
    EXPECT_EQ(board->GetTutorialStep(), Step::Practising);
    ClickOn("padlock");
    player->Wait(1.2f);
    EXPECT_EQ(board->GetTutorialStep(), Step::Over);
    EXPECT_FALSE(board->tutorialWidget->parent);
    ClickOn("boot_1");
    EXPECT_EQ(Selected(), &Thing("boot_1"));
}

TEST_F(PairsBoard, TutorialCanBeSkippedAtEitherStep) {
    for (const Step step : {Step::Explaining, Step::Practising}) {
        OpenWithBoots();
        ASSERT_TRUE(player->WaitUntil([&] { return board->IsTeaching(); }));
        if (step == Step::Practising) ClickThrough(*player);
        player->Wait(1);
        ASSERT_EQ(board->GetTutorialStep(), step);
        player->Click(*board->tutorialWidget);
        player->Wait(1.5f);
        EXPECT_FALSE(board->IsTeaching() || board->tutorialWidget->parent);
        ClickOn("boot_1");
        EXPECT_EQ(Selected(), &Thing("boot_1"));
    }
}

TEST_F(PairsBoard, IsWonThoughTheFirstPairIsNotListedAndATaskIsOdd) {
    game.Append("levels/rope_loft_meta.xml", R"(<Dependency task="lock_and_key" tasks="two_boots"/>)");
    game.Replace("levels/rope_loft_meta.xml", R"(task_name="pot_and_cup")", R"(task_name="two_boots")");
    game.Replace("levels/rope_loft_meta.xml", R"(<Dependency task="lock_and_key" priority="1"/>)", "");
    Open("Rope Loft");
    EXPECT_EQ(board->GetTutorialStep(), Step::Over);
    EXPECT_TRUE(WinSearch(*player));
}

TEST_F(PairsBoard, AChoreDoesNotPartAPairThatWaitsForIt) {
    MakeTutorialPlain();
    game.Replace("levels/rope_loft_meta.xml", R"(shadow="boot_1_shadow">)",
                 R"(shadow="boot_1_shadow"><Click action="completetask" task="polish"/>)");
    game.Append("levels/rope_loft_meta.xml", R"(<Task name="polish" object="boot_1"/>
        <Dependency task="polish" priority="1"/><Dependency task="two_boots" tasks="polish"/>)");
    Open("Rope Loft");
    ReadTutorial();
    ClickOn("boot_1");
    EXPECT_FALSE(board->GetTaskPanel().FindTask("polish"));
    EXPECT_FALSE(Thing("boot_1").found);
}

TEST_F(PairsBoard, SellsNoHintForAnOtherHalfThatCannotBeSeen) {
    MakeTutorialPlain();
    game.Append("levels/rope_loft_meta.xml", R"(<SubLocation name="chest" type="embedded_ispy"><Layer name="boot_1"/>
        <Object name="boot_1"/></SubLocation>)");
    OpenWithBoots();
    ReadTutorial();
    ClickOn("boot_2");
    const K7TaskShowerBase& list = board->GetTaskPanel();
    int cell = 0;
    while (list.TaskInCell(cell)->name != "two_boots") ++cell;
    const float before = player->App().Mana;
    EXPECT_FALSE(BuyHint(*player, "ShowObject", cell));
    EXPECT_GE(player->App().Mana, before);
    EXPECT_EQ(Selected(), &Thing("boot_2"));
}

TEST_F(PairsBoard, IsWonByFollowingHints) {
    Open("Rope Loft");
    EXPECT_TRUE(WinSearchByHints(*player));
}
