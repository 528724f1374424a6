#include <numbers>

#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/AnimatedImageGraphic.h"
#include "tests/scenes/SceneTest.h"

class Effects : public SceneTest {
protected:
    float Degrees() { return std::remainder(Picture().angle * 180 / std::numbers::pi_v<float>, 360.0f); }
    float WidestSwing(float seconds) {
        float widest = 0;
        for (; seconds > 0; seconds -= 0.01f, Run(0.01f)) widest = std::max(widest, std::abs(Degrees()));
        return widest;
    }
    void LoadIdle(const std::string& idle) { Load(R"(<Object name="a"><Effects>)" + idle + "</Effects></Object>"); }
};

TEST_F(Effects, ReachTheirValuesInTime) {
    using Value = std::function<float()>;
    const Value angle = [this] { return Degrees(); }, alpha = [this] { return float(Picture().color.alpha); },
                x = [this] { return Picture().center.x - 110; }, y = [this] { return Picture().center.y - 110; },
                width = [this] { return Picture().scaleX * 100; }, height = [this] { return Picture().scaleY * 100; };
    const struct {
        const char* effect;
        Value value;
        float afterOneSecond, atTheEnd, atTheSecondEnd;
    } cases[] = {
        {R"(name="rotate" src="0" dst="90" speed="45" start="0.5"/)", angle, 22.5f, 90, 90},
        {R"(name="rotate" src="90" dst="0" speed="45"/)", angle, 45, 0, 0},
        {R"(name="rotate" delta="30" end="2" speed="0"/)", angle, 15, 30, 60},
        {R"(name="move" src="0" dst="100" end="2"/)", y, 50, 100, 200},
        {R"(name="move" dst_x="100" end="2"/)", y, 0, 0, 0},
        {R"(name="move" dst_x="100" end="2" func="dec"/)", x, 70.7f, 100, 200},
        {R"(name="scale" src="1" dst_x="2" dst_y="0.5" end="2"/)", width, 150, 200, 200},
        {R"(name="scale" src="1" dst_x="2" dst_y="0.5" end="2"/)", height, 75, 50, 50},
        {R"(name="alpha" src="0" dst="100" end="2"/)", alpha, 50, 100, 100},
        {R"(name="alpha" dst="55" end="2"/)", alpha, 155, 55, 55},
        {R"(name="alpha" delta="-200" end="2"/)", alpha, 155, 55, 0},
        {R"(name="composite"><Effect name="alpha" src="9" dst="9"/><Effect name="move" dst="40" end="2"/></Effect)", x,
         20, 40, 80},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.effect);
        Load();
        level->waitForEffects = true;
        Play(std::string("<Effect ") + each.effect + ">");
        Run(0.5f);
        DoAgain();
        Run(0.5f);
        EXPECT_NEAR(each.value(), each.afterOneSecond, 1.1);
        EXPECT_FALSE(level->AllEffectsDone());
        Run(2);
        EXPECT_NEAR(each.value(), each.atTheEnd, 0.1);
        EXPECT_TRUE(level->AllEffectsDone());
        DoAgain();
        Run(3);
        EXPECT_NEAR(each.value(), each.atTheSecondEnd, 0.1);
    }
}

TEST_F(Effects, AShakeSwellsAndDiesDownOrGoesOnWithoutBeingWaitedFor) {
    Load();
    level->waitForEffects = true;
    Play(R"(<Effect name="shake" amp="0.05" speed="30" max_time="0"/>)");
    EXPECT_NEAR(WidestSwing(3), 9, 0.3);
    EXPECT_TRUE(level->AllEffectsDone());

    Load();
    Play(R"(<Effect name="shake" amp="0.05" speed="30" acc_time="1" max_time="3" restart="1"/>)");
    EXPECT_LT(WidestSwing(0.2f), 5);
    EXPECT_GT(WidestSwing(1), 8);
    DoAgain();
    EXPECT_NEAR(WidestSwing(0.2f), 4, 1);
    Run(2.6f);
    EXPECT_EQ(WidestSwing(0.3f), 0);
}

TEST_F(Effects, SoundComesAtTheStartButNotWhileTheSceneLoads) {
    Load(cObjects +
         R"(<Effect layer="b" effect="alpha" end="1" sound="ding"/><Effect layer="b" effect="sound" sound="ding"/>)");
    Run(1);
    Play(R"(<Effect name="alpha" start="0.5" end="1" sound="ding"/><Effect name="sound" start="2" sound="ding"/>)");
    Run(1.9f);
    EXPECT_EQ(Dings(), 0);
    Run(1);
    EXPECT_EQ(Dings(), 1);
    Play(R"(<Effect name="alpha" end="1" sound="ding"/>)");
    EXPECT_EQ(Dings(), 2);
}

TEST_F(Effects, VisibleAndAnimateActAtTheirTimes) {
    Load();
    Play(
        R"(<Effect name="visible" visible="0" time="0.5"/><Effect name="animate" target_layer="film" start="1" end="1.15"/>)");
    Run(0.45f);
    EXPECT_TRUE(Layer("a").visible);
    Run(0.5f);
    EXPECT_FALSE(Layer("a").visible);
    EXPECT_EQ(PixelAt(310, 110), cRed);
    Run(0.3f);
    EXPECT_TRUE(Layer("film").GetAnimation()->stopped);
    EXPECT_EQ(PixelAt(310, 110), cGreen);
}

TEST_F(Effects, ParticlesFlyWhereTheyAreToldBetweenStartAndStop) {
    const Rect belowLayer(60, 260, 100, 100), nearMiddle(462, 434, 100, 100);
    Load();
    Play(R"(<Effect name="particle" path="ps/trail.ps" y="200" start="0.5" stop="0" sound="ding"/>
            <Effect name="particle" path="ps/trail.ps" y="100" align="layer screen"/>)");
    Run(0.4f);
    EXPECT_EQ(DrawnIn(belowLayer).width, 0);
    EXPECT_GT(DrawnIn(nearMiddle).width, 0);
    Run(0.6f);
    DoAgain();
    EXPECT_GT(DrawnIn(belowLayer).width, 0);
    Run(2);
    EXPECT_EQ(DrawnIn(belowLayer).width, 0);
    DoAgain();
    EXPECT_EQ(Dings(), 2);
    Do(R"(<Action name="stopeffects"/>)");
    Run(1.5f);
    EXPECT_EQ(DrawnIn(nearMiddle).width, 0);
}

TEST_F(Effects, ScrollMovesWithinItsRangeOrTilesTheScreen) {
    Load();
    Play(R"(<Effect name="scroll" speed_y="40" to_y="50"/>)");
    Run(1);
    EXPECT_NEAR(DrawnIn({100, 0, 20, 300}).y, 140, 1);
    Run(0.5f);
    EXPECT_NEAR(DrawnIn({100, 0, 20, 300}).y, 110, 2);

    Load(
        R"(<Group name="both"><Layer name="a"/><Layer name="b"/></Group><Effect layer="both" effect="scroll" cycle_x="1" speed_x="-5"/>
            <Effect layer="bare" effect="scroll" cycle="1" speed_x="5"/>)",
        R"(<Layer name="a" path="half" y="100"/><Layer name="b" path="green" y="200"/><Layer name="bare"/>)");
    Run(1);
    EXPECT_NE(PixelAt(1002, 110), cNothing);
    EXPECT_EQ(PixelAt(1008, 110), cNothing);
    EXPECT_EQ(DrawnIn({0, 190, 1024, 40}).width, 1024);
}

TEST_F(Effects, IdleOnesComeBackAfterTheirPauseAtDoubleSpeed) {
    LoadIdle(R"(<Idle timeout="2" delay="3" effect="rotate" delta="10" end="1"/>)");
    for (const auto& [seconds, degrees] : {std::pair{2.9f, 0}, {0.7f, 10}, {1.8f, 10}, {0.8f, 20}}) {
        Run(seconds);
        EXPECT_NEAR(Degrees(), degrees, 0.1);
    }
}

TEST_F(Effects, AnIdleGroupIsCutShortByItsTimeLimitAndOutlivesAStop) {
    LoadIdle(R"(<Idle><Group timeout="5" ttl="2"><Effect name="rotate" delta="20" end="100"/>
        <Effect name="alpha" delta="-50" end="100"/></Group></Idle>)");
    Run(1.9f);
    EXPECT_LT(Degrees(), 1);
    Run(0.2f);
    EXPECT_NEAR(Degrees(), 20, 0.1);
    Do(R"(<Action name="stopeffects" finish="1"/>)");
    Run(7.5f);
    EXPECT_EQ(Picture().color.alpha, 155);
}

TEST_F(Effects, FollowTheirObjectsStateAndLeaveALayerWhenTheyDie) {
    Load(R"(<Object name="box"><Layer name="a" active="1"/><Layer name="b"/></Object>)");
    Play(R"(<Effect name="alpha" dst="0" end="1"/><Effect name="scroll" speed_y="10" to_y="500"/>)");
    Run(1.1f);
    Object("box").NextState(false);
    Layer("b").visible = true;
    DoAgain();
    Run(0.5f);
    scripts.clear();
    const FloatPoint place = Layer("b").GetPosition();
    Run(1);
    EXPECT_NEAR(Picture("b").color.alpha, 127, 3);
    EXPECT_EQ(Layer("b").GetPosition(), place);
}

TEST_F(Effects, OfTwoThatChangeTheSameTheLaterOneHolds) {
    const std::string turn = R"(<Effect name="rotate" dst="90" end="3"/>)", back = R"(<Effect name="rotate" dst="0" )";
    const auto composite = [](const std::string& steps) {
        return R"(<Effect name="composite">)" + steps + "</Effect>";
    };
    const struct {
        std::string first, second;
        float degrees, scale;
        int alpha;
    } cases[] = {
        {turn, back + R"(end="0.5"/>)", 0, 1, 255},
        {turn, back + R"(start="0.5" end="1"/>)", 0, 1, 255},
        {turn, back + "/>", 0, 1, 255},
        {turn, composite(R"(<Effect name="rotate" src="30" dst="10" end="0.5"/>)"), 10, 1, 255},
        {composite(turn + R"(<Effect name="alpha" src="255" dst="100" end="3"/>)"), back + R"(end="0.5"/>)", 0, 1, 100},
        {R"(<Effect name="scale" src="1" dst="2" end="3"/>)", R"(<Effect name="scale" src="1.3" dst="1" end="1"/>)", 0,
         1, 255},
        {R"(<Effect name="alpha" dst="0" end="3"/>)", R"(<Effect name="alpha" dst="200" end="1"/>)", 0, 1, 200},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.first + each.second);
        Load();
        Play(each.first);
        Run(1);
        Play(each.second);
        Run(3);
        EXPECT_NEAR(Degrees(), each.degrees, 0.1);
        EXPECT_NEAR(Picture().scaleX, each.scale, 0.01);
        EXPECT_NEAR(Picture().color.alpha, each.alpha, 1);
        EXPECT_TRUE(Picture().EffectorsFinished());
    }
    Play(turn);
    Play(back + R"(end="0.5"/>)");
    RunActions(scripts.end()[-2], *level->objects.front());
    Run(3.1f);
    EXPECT_NEAR(Degrees(), 90, 0.1);
}

TEST_F(Effects, MovesAddUp) {
    const std::string across = R"(<Effect name="move" dst_x="100" end="1"/>)",
                      down = R"(<Effect name="move" dst_y="50" end="2"/>)",
                      drift = R"(<Effect name="scroll" speed_x="40" to_x="500" />)",
                      group = R"(<Effect target_layer="both" )";
    const struct {
        std::string effects;
        FloatPoint moved;
    } cases[] = {
        {across + down, {100, 50}},
        {down + across + across, {200, 50}},
        {down + R"(<Effect name="composite"><Effect name="move" dst_x="30" end="1"/></Effect>)", {30, 50}},
        {drift + down, {80, 50}},
        {drift + across, {180, 0}},
        {group + R"(name="move" dst_x="70" end="1.5"/>)" + down, {70, 50}},
        {group + R"(name="scroll" speed_x="40" to_x="500"/>)" + down, {80, 50}},
        {group + R"(name="move" dst_x="70" end="1.5"/>)" + drift, {150, 0}},
        {down + R"(<Effect name="move" dst_x="90" start="1.2" end="1.8"/>)", {90, 50}},
        {R"(<Effect name="composite"><Effect name="move_abs" dst="300" end="1"/>
            <Effect name="move" dst_y="50" start="1" end="2"/></Effect>)",
         {0, 50}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.effects);
        Load(R"(<Group name="both"><Layer name="b"/><Layer name="a"/></Group>)" + cObjects);
        Play(each.effects);
        Run(2);
        const FloatPoint moved = SubtractPoints(Picture().center, {110, 110});
        EXPECT_NEAR(moved.x, each.moved.x, 0.5);
        EXPECT_NEAR(moved.y, each.moved.y, 0.5);
    }
    Load();
    Play(R"(<Effect name="scroll" speed_x="-40" cycle_x="1"/>)" + down);
    for (int step = 0; step < 200; ++step, Run(0.01f)) Draw();
    EXPECT_EQ(DrawnIn({0, 0, 90, 400}).y, 150);
}

TEST_F(Effects, AStepOfAMoveFollowsTheOneBefore) {
    const std::string there = R"(<Effect name="move" dst_x="40" end="0.5"/>)",
                      leap = R"(<Effect name="move" src_x="40" dst_x="20" start="0.5" end="0.503"/>)",
                      back = R"(<Effect name="move" src_x="20" start="0.6" end="1"/>)";
    for (const std::string& steps : {there + leap + back, back + leap + there}) {
        for (const std::string& effect : {steps, R"(<Effect name="composite">)" + steps + "</Effect>"}) {
            SCOPED_TRACE(effect);
            Load();
            Play(effect);
            for (float place : {126, 142, 130, 120, 110, 110}) {
                Run(0.2f);
                EXPECT_NEAR(Picture().center.x, place, 0.5);
            }
        }
    }
    const std::string way = there + R"(<Effect name="move" src_x="40" start="0.5" end="1"/>)";
    for (const std::string& idle : {R"(<Idle timeout="0.1"><Effect name="composite">)" + way + "</Effect></Idle>",
                                    R"(<Idle><Group timeout="0.1">)" + way + "</Group></Idle>"}) {
        SCOPED_TRACE(idle);
        LoadIdle(idle);
        float farthest = 0;
        for (int step = 0; step < 6000; ++step, Run(0.01f)) farthest = std::max(farthest, Picture().center.x);
        EXPECT_NEAR(farthest, 150, 1) << "after a minute";
    }
}

TEST_F(Effects, ABoatBobsWhileItSailsThereAndBack) {
    LoadIdle(R"(<Idle timeout="0.1"><Effect name="composite">
        <Effect name="move" dst_y="8" end="1"/><Effect name="move" src_y="8" start="1" end="2"/></Effect></Idle>)");
    const auto watch = [this](float seconds) {
        for (FloatPoint before = Picture().center; seconds > 0; seconds -= 0.01f, before = Picture().center) {
            Run(0.01f);
            const FloatPoint step = SubtractPoints(Picture().center, before);
            ASSERT_LT(std::hypot(step.x, step.y), 1.5f) << "it leaps";
        }
    };
    for (int trip = 0; trip < 5; ++trip) {
        SCOPED_TRACE(trip);
        for (const auto& [way, place] : {std::pair("300", 410), {"-300", 110}}) {
            Play(std::string(R"(<Effect name="move" end="3" dst_x=")") + way + "\"/>");
            watch(3.37f);
            EXPECT_NEAR(Picture().center.x, place, 0.1);
            EXPECT_NEAR(Picture().center.y, 114, 4.1);
        }
    }
}

TEST_F(Effects, ABallLandsWhereItLayHoweverOftenItIsThrown) {
    const std::string up = R"(<Effect name="move" dst_y="-120" end="0.5"/>)",
                      down = R"(<Effect name="move" src_y="-120" start="0.5" end="1"/>)";
    for (const std::string& script :
         {R"(<Action name="starteffect">)" + up + down + "</Action>",
          R"(<Action name="starteffect">)" + up + R"(</Action><Action name="starteffect">)" + down + "</Action>"}) {
        SCOPED_TRACE(script);
        Load();
        Do(script);
        for (float pause : {0.7f, 0.4f, 0.9f, 3.0f}) {
            Run(pause);
            DoAgain();
        }
        Run(3);
        EXPECT_NEAR(Picture().center.y, 110, 0.1);
    }
}

TEST_F(Effects, OfTwoScrollsTheLaterOneHolds) {
    const auto drift = [](const std::string& speed) {
        return R"(<Effect name="scroll" from_x="-500" to_x="500" speed_x=")" + speed + "\"/>";
    };
    for (const auto& [speed, place] : {std::pair("0", 150), {"-60", 90}}) {
        Load();
        Play(drift("40"));
        Run(1);
        Play(drift(speed) + R"(<Effect name="move" dst_y="50" end="1"/>)");
        Run(1);
        EXPECT_NEAR(Picture().center.x, place, 0.5);
        EXPECT_NEAR(Picture().center.y, 160, 0.5);
    }
}
