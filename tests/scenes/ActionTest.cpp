#include "game/graphic/nodes/AnimatedImageGraphic.h"
#include "tests/scenes/SceneTest.h"

using Actions = SceneTest;

TEST_F(Actions, ThoseForThePlayerReachHimAndDoNothingWithoutOne) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(name="FindObject")", "find a"},
        {R"(name="findobject" target="b")", "find b"},
        {R"(name="completetask" target="b")", "task bees b"},
        {R"(name="completetask" task="other")", "task other a"},
        {R"(name="inventory" add="1")", "add a"},
        {R"(name="inventory" add="0")", "remove a"},
        {R"(name="message" message="HELLO")", "say HELLO"},
        {R"(name="call" function="ring" params="1,2" target="b")", "ring b 1,2"},
        {R"(name="activatespot" activate="1")", ""}};
    Load();
    for (const auto& [attributes, asked] : cases) {
        level->host = &host;
        Do(std::string("<Action ") + attributes + "/>");
        level->host = nullptr;
        DoAgain();
        EXPECT_EQ(host.Take(), asked) << attributes;
    }
    EXPECT_TRUE(host.spotActive);
}

TEST_F(Actions, EachSeesWhatThoseBeforeItDid) {
    Load();
    Do(R"(<Action name="sound" sound="ding" condition="x" once="1"/><Action name="changeflag" set="x"/>
          <Action name="message" message="after" condition="x" once="1"/>)");
    EXPECT_EQ(Dings(), 0);
    DoAgain();
    DoAgain();
    EXPECT_EQ(Dings(), 1);
    EXPECT_EQ(host.Take(), "say after");
}

TEST_F(Actions, ChangeFlagTestsAllItsConditionsFirst) {
    Load();
    Do(R"(<Action name="changeflag" set="x,both" clear="both"><Condition state="x" set="late"/><Condition state="!x" set="y"/></Action>)");
    EXPECT_TRUE(Holds("x & y & !both & !late"));
}

TEST_F(Actions, SomeHaveNeitherSoundNorOnce) {
    Load();
    Do(R"(<Action name="variable" var="v" value="{v}I" once="1" sound="ding"/><Action name="inventory" once="1" sound="ding"/>
          <Action name="ignore" once="1" sound="ding"/><Action name="journal" once="1" sound="ding"/>)");
    DoAgain();
    EXPECT_EQ(level->flags.GetVariable("v"), "II");
    EXPECT_EQ(host.Take(), "remove a; remove a");
    EXPECT_EQ(Dings(), 0);
}

TEST_F(Actions, LayerStateFadesAfterItsDelayOrActsAtOnce) {
    Load();
    Do(R"(<Action name="layerstate" layer="a" visible="0" delay="1" fade_time="2"/>
          <Action name="layerstate" layer="b" visible="0" delay="1" fade_time="0"/>
          <Action name="layerstate" layer="film" visible="toggle" transparent="0"/>)");
    EXPECT_FALSE(Layer("b").visible);
    EXPECT_TRUE(Layer("film").visible);
    EXPECT_EQ(HitAt(110, 110) + HitAt(310, 110), "");
    Run(2);
    EXPECT_NEAR(Picture().color.alpha, 127, 3);
    Run(1.1f);
    EXPECT_FALSE(Layer("a").visible);
    Do(R"(<Action name="layerstate" layer="film" transparent="1"/>)");
    EXPECT_EQ(HitAt(310, 110), "film");
}

TEST_F(Actions, ObjectStateTakesTheShadowAlong) {
    Load(R"(<Object name="a" shadow="b"/>)");
    Do(R"(<Action name="objectstate" active="toggle" visible="0" fade_time="0.2"/>)");
    Run(0.3f);
    EXPECT_FALSE(Object("a").active || Layer("a").visible || Layer("b").visible);
    DoAgain();
    EXPECT_TRUE(Object("a").active);
}

TEST_F(Actions, SwitchLayerGoesToTheNextStateOrAnotherObject) {
    Load(
        R"(<Object name="box"><Layer name="a" active="1"/><Layer name="b"/></Object><Object name="film" visible="0"/>)");
    Do(R"(<Action name="switchlayer"/>)");
    Run(0.25f);
    EXPECT_NEAR(Picture("a").color.alpha, 127, 6);
    EXPECT_NEAR(Picture("b").color.alpha, 127, 6);
    Run(0.3f);
    EXPECT_EQ(HitAt(110, 110) + HitAt(210, 110), "b");
    Do(R"(<Action name="switchlayer" layer="film" fade_time="0"/>)");
    EXPECT_EQ(HitAt(210, 110) + HitAt(310, 110), "film");
    EXPECT_EQ(PixelAt(310, 110), cRed);
}

TEST_F(Actions, ALayerCanBeClickedAgainHoweverItsFadesEnd) {
    const std::string fade = R"(<Action name="layerstate" layer="a" visible="1"/>)";
    for (const std::string& script :
         {fade + fade, fade + R"(<Action name="stopeffects"/>)", fade + R"(<Action name="switchlayer"/>)"}) {
        Load();
        Do(script);
        Run(1.1f);
        EXPECT_EQ(HitAt(110, 110), "a") << script;
    }
}

TEST_F(Actions, WhatAFadeTookIsGivenBackAtOnce) {
    for (const std::string script : {R"(<Action name="layerstate" layer="b" visible="1" fade_time="0"/>)",
                                     R"(<Action name="switchlayer" layer="a" fade_time="0"/>)"}) {
        Load(R"(<Object name="a" shadow="b"/>)");
        Do(R"(<Action name="layerstate" layer="b" visible="0"/>)");
        Run(1.1f);
        Do(script);
        EXPECT_EQ(PixelAt(210, 110), cGreen) << script;
    }
    Load(R"(<Object name="a"/>)", R"(<Layer name="a" path="red" x="100" y="100" alpha="0"/>)");
    Do(R"(<Action name="layerstate" layer="a" visible="0" fade_time="0"/>
          <Action name="layerstate" layer="a" visible="1" fade_time="0"/>)");
    EXPECT_EQ(PixelAt(110, 110), cNothing);
}

TEST_F(Actions, TheFadeThatWasAskedForLastDecides) {
    for (const std::string action : {R"(<Action name="objectstate" )", R"(<Action name="layerstate" layer="a" )"}) {
        SCOPED_TRACE(action);
        Load();
        Do(action + R"(visible="0" fade_time="2"/>)");
        Run(0.5f);
        Do(action + R"(visible="1"/>)");
        Run(2);
        EXPECT_EQ(HitAt(110, 110), "a");
        EXPECT_EQ(Picture().color.alpha, 255);
        Do(action + R"(visible="0"/>)" + action + R"(visible="1" delay="3"/>)");
        Run(2);
        EXPECT_EQ(PixelAt(110, 110), cNothing);
        Run(2.1f);
        EXPECT_EQ(PixelAt(110, 110), cRed);
        Do(action + R"(visible="0"/>)");
        Run(1.1f);
        DoAgain();
        Run(0.1f);
        EXPECT_EQ(PixelAt(110, 110), cNothing) << "it was hidden already";
        for (const bool shows : {false, true}) {
            Load();
            Do(action + (shows ? R"(visible="0"/>)" : R"(visible="1"/>)"));
            Run(0.5f);
            Do(action + (shows ? R"(visible="1" fade_time="0"/>)" : R"(visible="0" fade_time="0"/>)"));
            Run(1);
            EXPECT_EQ(PixelAt(110, 110), shows ? cRed : cNothing);
            Do(action + R"(visible="1"/>)");
            Run(1.1f);
            EXPECT_EQ(PixelAt(110, 110), cRed);
        }
    }
}

TEST_F(Actions, StopEffectsDropsOrFinishesAndTheyCanStartAgain) {
    Load();
    Do(R"(<Action name="starteffect" target="b" effect="move" dst_x="100" end="1"/>)");
    const ispy::ActionList moves = std::move(scripts.back());
    Run(0.5f);
    Do(R"(<Action name="stopeffects" target="b"/>)");
    Run(1);
    EXPECT_NEAR(Layer("b").GetRect().x, 250, 1);
    RunActions(moves, Object("a"));
    Do(R"(<Action name="stopeffects" target="b" finish="1"/>)");
    EXPECT_NEAR(Layer("b").GetRect().x, 350, 1);
}

TEST_F(Actions, AnimationPlaysWithZeroAndPausesWithOne) {
    Load();
    const auto frameAfter = [this](const std::string& attributes, float seconds) {
        Do(R"(<Action name="animation" layer="film" )" + attributes + "/>");
        Run(seconds);
        return Layer("film").GetAnimation()->GetCurrentIndex();
    };
    EXPECT_EQ(frameAfter(R"(frame="2")", 0.15f), 0);
    EXPECT_EQ(frameAfter(R"(play="0")", 0.15f), 1);
    EXPECT_EQ(frameAfter(R"(play="1")", 0.1f), 1);
    EXPECT_EQ(frameAfter(R"(play="toggle" loop="1")", 1), 2);
    EXPECT_EQ(frameAfter(R"(play="0" loop="0")", 0.35f), 0);
    EXPECT_EQ(frameAfter(R"(play="0" frame="2")", 0), 2);
    EXPECT_EQ(frameAfter(R"(loop="toggle")", 1), 2);
    EXPECT_EQ(frameAfter(R"(loop="toggle")", 0.15f), 2);
    EXPECT_EQ(frameAfter(R"(play="0" loop="1")", 1), 2);
    EXPECT_EQ(frameAfter(R"(loop="0")", 0.45f), 1);
}

TEST_F(Actions, TimersFireOnceOrUntilTheyAreStopped) {
    Load(R"(<Object name="a"><OnTimer><Timer timer_id="one" action="message" message="one"/>
        <Timer timer_id="many" action="sound" sound="ding"/></OnTimer></Object>)");
    Do(R"(<Action name="timer" id="one" time="2"/><Action name="timer" id="many" time="0.4" time_max="0.6" multi="1"/>)");
    Run(1.95f);
    EXPECT_EQ(host.Take(), "");
    Run(8.05f);
    EXPECT_EQ(host.Take(), "say one");
    const int dings = Dings();
    EXPECT_NEAR(dings, 19, 2);
    Do(R"(<Action name="timer" id="many" stop="1"/>)");
    Run(2);
    EXPECT_EQ(Dings(), dings);

    level->timers.Advance(400000);  // the game was left open for days
    Do(R"(<Action name="timer" id="one" time="2"/>)");
    Run(2.1f);
    EXPECT_EQ(host.Take(), "say one");
}

TEST_F(Actions, LayersAreReorderedAndRemovedForGood) {
    Load();
    Do(R"(<Action name="zorder" layer="b" order="After"/>)");
    EXPECT_EQ(Order(), "b a film [top]");
    Do(R"(<Action name="zorder" src_layer="film" layer="b" order="before"/><Action name="zorder" target="b"/>)");
    EXPECT_EQ(Order(), "film a [top] b");
    Do(R"(<Action name="removelayer" layer="a" finish="1"/><Action name="removelayer" layer="b"/>)");
    DoAgain();
    EXPECT_EQ(Order(), "film a [top]");
    Run(0.01f);
    Do(R"(<Action name="zorder"/>)");
    EXPECT_EQ(Order(), "film [top]");
    EXPECT_FALSE(Object("a").IsInView(*level) || Object("b").IsInView(*level));
}

TEST_F(Actions, AGroupIsRemovedWithItsLayers) {
    Load(R"(<Group name="both"><Layer name="a"/><Layer name="b"/></Group><Object name="both"/>)");
    Do(R"(<Action name="removelayer" layer="both"/>)");
    EXPECT_EQ(PixelAt(110, 110) + PixelAt(210, 110), cNothing);
}

TEST_F(Actions, FunctionsAreCalledByNameOrVariable) {
    Load(R"(<Object name="a"/><Object name="b"><Functions><Function name="f1" action="message" message="1" once="1"/>
        <Function name="f2" action="message" message="2"/></Functions></Object>)");
    Do(R"(<Action name="variable" var="n" value="2"/><Action name="function" target="b" func="f1"/>
          <Action name="function" target="b" function="f{n}"/>)");
    DoAgain();
    EXPECT_EQ(host.Take(), "say 1; say 2; say 2");
}

TEST_F(Actions, AScriptThatCallsItselfIsCutOff) {
    Load(R"(<Object name="a"><Functions><Function name="f" action="function" func="f"><Action name="function" func="f"/>
        </Function></Functions></Object>)");
    Do(R"(<Action name="function" func="f"/><Action name="changeflag" set="after"/>)");
    EXPECT_THAT(player.TakeErrors(), HasSubstr("calls itself"));
    EXPECT_TRUE(Holds("after"));
}

TEST_F(Actions, IgnoreRunsDownAndIsOnlyShortenedByAReset) {
    Load();
    const auto ignoresAfter = [this](const std::string& attributes, float seconds) {
        Do(R"(<Action name="ignore" )" + attributes + "/>");
        Run(seconds);
        return Object("a").IsIgnoring();
    };
    EXPECT_FALSE(ignoresAfter(R"(time="0.02")", 0.02f));
    EXPECT_TRUE(ignoresAfter(R"(time="3")", 1));
    EXPECT_TRUE(ignoresAfter(R"(time="0.5")", 1));
    EXPECT_FALSE(ignoresAfter(R"(time="0.1" reset="1")", 0.2f));
    EXPECT_TRUE(ignoresAfter(R"(time="0")", 5));
    EXPECT_FALSE(ignoresAfter(R"(time="-1")", 0));
}

TEST_F(Actions, TheJournalOnlyGrows) {
    Load();
    const PlayerProfile& profile = player.App().Profiles->GetCurrent();
    const std::pair<const char*, float> steps[] = {{R"(level="3.2" condition="never")", 3.2f},
                                                   {R"(level="2")", 3.2f},
                                                   {R"(sub_level="0.5")", 3.5f},
                                                   {R"(sub_level="0.4")", 3.5f},
                                                   {R"(level="4" sub_level="0.1")", 4.1f}};
    for (const auto& [attributes, value] : steps) {
        Do(std::string(R"(<Action name="journal" )") + attributes + "/>");
        EXPECT_FLOAT_EQ(profile.journalValue, value) << attributes;
        EXPECT_FLOAT_EQ(profile.journalShownValue, value) << attributes;
    }
}
