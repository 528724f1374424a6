#include "game/ispy/wide/MultiScreenLevel.h"
#include "tests/scenes/SceneTest.h"

class WideScenes : public SceneTest {
protected:
    using Pages = ispy::MultiScreenLevel;

    // One thing to find at 100,100 on each page.
    Pages& LoadPages() {
        return Load<Pages>(
            R"(<Object name="one"><Tarvik/><Inventory/></Object><Object name="two"><Tarvik/><Apply object="one"/></Object>
            <Object name="three"><Tarvik/></Object><Object name="seam"/>)",
            R"(<Pages count="3" scroll_time="2"/>
            <Layer name="one" path="red" x="100" y="100"/><Layer name="two" path="green" x="1124" y="100"/>
            <Layer name="three" path="blue" x="2148" y="100"/><Layer name="seam" path="bar" x="1004"/>)");
    }
    static float Scroll(Pages& pages, float atMost = 100) {
        float seconds = 0;
        while (seconds < atMost && pages.UpdateScroll(0.01f) == Pages::ScrollState::Running) seconds += 0.01f;
        return seconds;
    }
};

TEST_F(WideScenes, AreSeenAndHitThroughTheirView) {
    auto& map = Load<ispy::ScrollingLevel>("", cLayers + R"(<ScrollInfo><Offset x="190" y="90"/></ScrollInfo>)");
    EXPECT_EQ(PixelAt(10, 10), cGreen);
    EXPECT_EQ(HitAt(10, 10), "b");
    map.scrollX = 90;
    EXPECT_EQ(HitAt(10, 10), "a");
    EXPECT_EQ(map.LevelToScreen({100, 100}), FloatPoint(10, 10));
    EXPECT_EQ(map.ScreenToLevel({10, 10}), FloatPoint(100, 100));
}

TEST_F(WideScenes, APageIsTurnedAfterTheDelayWithoutTheMouse) {
    Pages& pages = LoadPages();
    EXPECT_TRUE(pages.PageHasObject(&Object("seam")) && !pages.PageHasObject(&Object("two")));
    ASSERT_TRUE(pages.ScrollToNextPage(0.5f));
    EXPECT_FALSE(pages.ScrollToNextPage(0));
    Scroll(pages, 0.45f);
    EXPECT_EQ(PixelAt(100, 100), cRed);
    EXPECT_EQ(HitAt(110, 110), "");
    EXPECT_EQ(player.App().CursorPinCount, 1);
    EXPECT_NEAR(Scroll(pages), 2.05f, 0.03f);
    EXPECT_EQ(player.App().CursorPinCount, 0);
    EXPECT_EQ(HitAt(110, 110), "two");
    EXPECT_EQ(pages.ObjectUnderItem(&Object("one"), 110, 110), &Object("two"));
    EXPECT_TRUE(pages.PageHasObject(&Object("seam")) && pages.PageHasObject(&Object("two")));
    EXPECT_EQ(PixelAt(110, 110), cGreen);
    Do(R"(<Action name="removelayer" layer="two"/>)");
    EXPECT_EQ(PixelAt(110, 110), cNothing);
}

TEST_F(WideScenes, CompletePagesArePassedAndTheFirstFollowsTheLast) {
    Pages& pages = LoadPages();
    Object("two").found = true;
    pages.ScrollToNextPage(0);
    EXPECT_NEAR(Scroll(pages), 4, 0.03f);
    EXPECT_EQ(HitAt(110, 110), "three");
    pages.ScrollToNextPage(0);
    Scroll(pages, 1);
    EXPECT_NEAR(DrawnIn({0, 100, 1024, 20}).x, 612, 10);
    Scroll(pages);
    EXPECT_EQ(HitAt(110, 110), "one");
    Object("three").found = true;
    EXPECT_FALSE(pages.ScrollToNextPage(0));
}

TEST_F(WideScenes, WhatACloseUpHoldsLiesOnThePageOfItsGate) {
    auto& pages =
        Load<Pages>(R"(<Object name="gate"/><Object name="lid"/><Object name="deep"><Tarvik/></Object>
        <Object name="loose"/>
        <SubLocation name="tin" type="embedded_ispy" gate="lid"><Layer name="deep"/><Object name="deep"/></SubLocation>
        <SubLocation name="box" type="embedded_ispy" gate="gate" no_fade="1"><Layer name="lid"/><Object name="lid"/></SubLocation>
        <SubLocation name="letter" type="embedded_ispy"><Layer name="loose"/><Object name="loose"/></SubLocation>)",
                    R"(<Pages count="2"/><Layer name="gate" path="red" x="1200"/><Layer name="lid" path="red"/>
        <Layer name="deep" path="red"/><Layer name="loose" path="red"/>)");
    EXPECT_TRUE(pages.PageHasObject(&Object("loose")) && !pages.PageHasObject(&Object("deep")));
    pages.OpenSubLocation("box", true);
    EXPECT_FALSE(pages.ScrollToNextPage(0)) << "the player is busy";
    host.level->OpenSubLocation("box", false);
    EXPECT_TRUE(pages.ScrollToNextPage(0));
    pages.FinishScroll();
    EXPECT_TRUE(pages.PageHasObject(&Object("loose")) && pages.PageHasObject(&Object("deep")));
}

TEST_F(WideScenes, AChoreKeepsItsPageOpen) {
    auto& pages = Load<Pages>(R"(<Object name="door"/><Task name="open" object="door"/>)",
                              R"(<Pages count="2"/><Layer name="door" path="red" x="1200"/>)");
    EXPECT_FALSE(pages.PageComplete(1));
    pages.flags.SetFlags("[open_completed]");
    EXPECT_TRUE(pages.PageComplete(0) && pages.PageComplete(1));
}

TEST_F(WideScenes, TheWeatherIsTheSameOnEveryPage) {
    auto& pages = Load<Pages>(R"(<Effect name="sky"><Scrollers>
        <Scroller path="blue" pos_y="0" cycle_x="1"/><Scroller path="blue" pos_x="1124" pos_y="50" to_x="2000"/>
        </Scrollers></Effect><Object name="three"><Tarvik/></Object>)",
                              R"(<Pages count="2"/><Layer name="three" path="red" x="1224" y="300"/>)");
    pages.ScrollToNextPage(0);
    pages.FinishScroll();
    EXPECT_TRUE(pages.PageHasObject(&Object("[top]")));
    EXPECT_EQ(PixelAt(110, 60), cBlue);
    EXPECT_EQ(DrawnIn({0, 0, 1024, 20}).width, 1024);
}

TEST_F(WideScenes, TheMouseComesBackWhenOneEndsHalfway) {
    LoadPages().ScrollToNextPage(0);
    level.reset();
    EXPECT_EQ(player.App().CursorPinCount, 0);
}
