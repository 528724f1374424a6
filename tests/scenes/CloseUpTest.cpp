#include "tests/scenes/SceneTest.h"

// The close-up "box" holds "b".
class CloseUps : public SceneTest {
protected:
    void LoadBox(const std::string& attributes, const std::string& children = "") {
        Load(
            R"(<Object name="a"/><Object name="b"><Click action="changeflag" set="inside" condition="outside"/></Object>
            <SubLocation name="box" gate="a" )" +
            attributes + R"(><Layer name="b"/><Object name="b"/>
            <OpenActions action="sound" sound="ding"/>)" +
            children + "</SubLocation>");
        level->Start();
    }
    void Show(bool open) { Do(R"(<Action name="sublocation" location="box" show=")" + std::to_string(open) + "\"/>"); }
    bool IsOpen() { return host.level != level.get(); }
    void ClickBeside() { host.level->ObjectAt(110, 110)->OnClick(); }
};

TEST_F(CloseUps, FadeInArePlayedInAndHandTheirFlagsBack) {
    LoadBox(R"(type="embedded_ispy")");
    EXPECT_EQ(Order(), "a film [top]");
    level->flags.SetFlags("outside");
    Show(true);
    Run(0.5f);
    EXPECT_THAT(PixelAt(210, 110) >> 8 & 255, testing::AllOf(testing::Gt(100u), testing::Lt(200u)));
    EXPECT_EQ(host.level->ObjectAt(210, 110), nullptr);
    EXPECT_EQ(host.Take(), "open box");
    Run(0.6f);
    EXPECT_EQ(PixelAt(210, 110), cGreen);
    EXPECT_EQ(host.Take(), "clue box");
    EXPECT_EQ(Dings(), 1);

    host.level->ObjectAt(210, 110)->OnClick();
    level->flags.SetFlags("meanwhile");
    EXPECT_FALSE(level->flags.Has("inside"));
    ClickBeside();
    Run(0.9f);
    EXPECT_TRUE(IsOpen());
    Run(0.2f);
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(host.Take(), "close box");
    EXPECT_TRUE(Holds("inside & outside & !meanwhile"));
}

TEST_F(CloseUps, AModalOneIsOnlyClosedByAScript) {
    LoadBox(R"(type="embedded_ispy" modal="1" no_fade="1")", R"(<OnSkip action="sublocation" location="box" show="0"/>
        <StartActions action="message" message="ready"/>)");
    EXPECT_EQ(host.Take(), "say ready");
    Show(true);
    Show(true);
    EXPECT_EQ(Dings(), 1);
    EXPECT_EQ(PixelAt(110, 110), cRed);
    ClickBeside();
    EXPECT_TRUE(IsOpen());
    level->FindSubLocation("box")->Complete();
    EXPECT_FALSE(IsOpen());
}

TEST_F(CloseUps, WhatIsAskedDuringAFadeIsDoneAfterIt) {
    LoadBox(R"(type="embedded_ispy")");
    Show(true);
    Run(0.5f);
    Show(false);
    Run(1.7f);
    EXPECT_FALSE(IsOpen());
    Show(true);
    Run(1.1f);
    Show(false);
    Show(true);
    Run(2.2f);
    EXPECT_TRUE(IsOpen() && level->FindSubLocation("box")->IsFaderIdle());
}

TEST_F(CloseUps, TimeBeginsWhenOneIsOpenAndEndsWhenItHasClosed) {
    Load(R"(<Effect layer="b" effect="move" dst_x="60" end="3"/><Object name="a"/>
        <Object name="b"><Click><Action name="timer" id="t" time="0.5"/><Action name="sublocation" location="box" show="0"/></Click>
            <OnTimer timer_id="t" action="changeflag" set="rung"/></Object>
        <SubLocation name="box" type="embedded_ispy"><Layer name="b"/><Object name="b"/></SubLocation>)");
    Show(true);
    const float before = Picture("b").center.x;  // where the fade's picture shows it
    Run(1.02f);
    EXPECT_NEAR(Picture("b").center.x, before, 2);
    Run(1);
    EXPECT_GT(Picture("b").center.x, before + 10);
    host.level->ObjectAt(230, 110)->OnClick();
    Run(1.1f);
    EXPECT_TRUE(!IsOpen() && Holds("rung"));
}

TEST_F(CloseUps, OneOpensOverAnother) {
    Load(R"(<Object name="a"/><SubLocation name="box" type="embedded_ispy" no_fade="1"><Layer name="b"/></SubLocation>
        <SubLocation name="tin" type="embedded_ispy" no_fade="1"><Layer name="film"/></SubLocation>)");
    Show(true);
    host.level->OpenSubLocation("tin", true);
    host.level->flags.SetFlags("deep");
    EXPECT_EQ(Order(), "film");
    ClickBeside();
    EXPECT_EQ(Order(), "b");
    ClickBeside();
    EXPECT_TRUE(!IsOpen() && Holds("deep"));

    Show(true);
    host.level->OpenSubLocation("tin", true);
    for (const char* name : {"box", "tin", "box"}) host.level->OpenSubLocation(name, false);
    Run(0.01f);
    EXPECT_FALSE(IsOpen());
    Show(true);
    Run(0.01f);
    EXPECT_TRUE(IsOpen());
}

TEST_F(CloseUps, TheirStartSeesTheFlagsOfTheScene) {
    Load(R"(<Object name="a" initial_flags="wet"/><StartActions action="changeflag" set="lit"/>
        <SubLocation name="box" type="embedded_ispy"><Layer name="b"/>
            <StartActions action="changeflag" set="seen" condition="wet and lit"/></SubLocation>)");
    level->Start();
    EXPECT_TRUE(Holds("seen"));
}

TEST_F(CloseUps, ALetterHasItsTextAndItsGoal) {
    LoadBox(R"(type="embedded_text" no_fade="1")", R"(<Goal id="GOAL_CHART_DRAWER"/>
        <Text font="fonts/Names18.txt" text="GOAL_CHART_DRAWER" color="FFFFFFFF" align="-1" on_layer="b" x="5" y="200" width="120"/>)");
    Show(true);
    const Rect text = DrawnIn({0, 200, 1024, 400});
    EXPECT_NEAR(text.x, 205, 3);
    EXPECT_NEAR(text.y, 305, 6);
    EXPECT_LE(text.width, 124);
    EXPECT_EQ(level->FindSubLocation("box")->goalText, player.App().TextTable->Get("GOAL_CHART_DRAWER"));
}
