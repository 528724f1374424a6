#include <gtest/gtest.h>

#include <cmath>

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/AnimationEffector.h"
#include "game/graphic/effectors/ColorizeEffector.h"
#include "game/graphic/effectors/CompositeEffector.h"
#include "game/graphic/effectors/FloatEffector.h"
#include "game/graphic/effectors/MegaScaleEffector.h"
#include "game/graphic/effectors/MoveAlongSplineEffector.h"
#include "game/graphic/effectors/OffsetEffector.h"
#include "game/graphic/effectors/RelativeMoveEffector.h"
#include "game/graphic/effectors/RotateEffector.h"
#include "game/graphic/effectors/ScaleAdvEffector.h"
#include "game/graphic/effectors/SoundEffector.h"
#include "tests/TempFolder.h"
#include "tests/player/ErrorOutput.h"

using namespace graphic;
using Lumo::MakeRef;
using Lumo::Ref;

namespace {

Ref<Graphic> NodeWith(const Ref<Effector>& effector) {
    auto node = MakeRef<Graphic>();
    node->SetCenter(300, 200);
    node->AddEffector(effector);
    return node;
}

im::NaturalCubicSpline MakeStraightPath() {
    im::NaturalCubicSpline path;
    path.AddPoints({{0, 0}, {125, 0}, {250, 0}});
    return path;
}

}

// One node, one effector, steps of time, and what the node shows after them.
TEST(Effector, ChangesItsNodeOverItsWindow) {
    using modifiers::SinExpand;
    struct Case {
        const char* name;
        Ref<Effector> effector;
        std::vector<float> steps;
        float (*value)(const Graphic&);
        float expected;
    };
    auto alpha = [](const Graphic& node) { return float(node.color.alpha); };
    auto x = [](const Graphic& node) { return node.center.x; };
    auto y = [](const Graphic& node) { return node.center.y; };
    auto scale = [](const Graphic& node) { return node.scaleX; };
    const Case cases[] = {
        {"half way, cut off", new AlphaEffector({0, 1}, 0, 255), {0.5f}, alpha, 127},
        {"acts when it is added", new AlphaEffector({0, 1}, 10, 255), {}, alpha, 10},
        {"waits for its window", new AlphaEffector({1, 2}, 10, 20), {0.5f}, alpha, 255},
        {"jumps over its window", new AlphaEffector({1, 2}, 10, 20), {0.5f, 2}, alpha, 20},
        {"empty window", new AlphaEffector({0, 0}, 10, 20), {}, alpha, 20},
        {"endless goes beyond", new AlphaEffector({0, 1, true}, 0, 10), {3}, alpha, 30},
        {"a window that is no number", new AlphaEffector({0, NAN}, 10, 20), {}, alpha, 20},
        {"turn",
         new RotateEffector({0, 1, true}, 0, 6.2831855f),
         {1.25f},
         [](const Graphic& n) { return n.angle; },
         1.5707964f},
        {"pulse at its top", new MegaScaleEffector(0.8f, 1.2f, 0.5f), {0.25f, 0.25f}, scale, 1.2f},
        {"pulse back again", new MegaScaleEffector(0.8f, 1.2f, 0.5f), {0.4f, 0.6f}, scale, 0.8f},
        {"scales apart",
         new ScaleAdvEffector({0, 1}, 1, 2, 1, 4),
         {0.5f},
         [](const Graphic& n) { return n.scaleY; },
         2.5f},
        {"move", new MoveEffector({0, 1}, 0, 0, 100, 0), {0.25f}, x, 25},
        {"move with a curve", new MoveEffector({0, 1}, 0, 0, 100, 0, new SinExpand), {0.5f}, x, 29.28932f},
        {"move from where it is", new RelativeMoveEffector({0, 1}, nullptr, 0, 0, 0, -50), {0.5f, 0.5f}, y, 150},
        {"offset", new OffsetEffector({0, 1}, 0, 0, 8, 0), {0.5f}, [](const Graphic& n) { return n.offset.x; }, 4},
        {"tint with a curve",
         new ColorizeEffector({0, 1}, {0, 0, 0, 0}, Color::White, new SinExpand),
         {0.5f},
         [](const Graphic& n) { return float(n.color.green); },
         74},
        {"path in a time", new MoveAlongSplineEffector(TimeWindow{0, 1}, MakeStraightPath(), 0, -1), {0.5f}, x, 125},
        {"path's end", new MoveAlongSplineEffector(TimeWindow{0, 1}, MakeStraightPath(), 0, -1), {1}, x, 250},
        {"path at a speed", new MoveAlongSplineEffector(100.0f, MakeStraightPath(), 50, -1), {1}, x, 150},
        {"path backwards", new MoveAlongSplineEffector(-5.0f, MakeStraightPath(), 50, 200), {}, x, 200},
    };
    for (const Case& test : cases) {
        auto node = NodeWith(test.effector);
        for (float step : test.steps) node->Update(step);
        EXPECT_NEAR(test.value(*node), test.expected, 1e-3) << test.name;
    }
}

TEST(Effector, TellsItsStartAndEndOnce) {
    struct Recorder : Effector {
        using Effector::Effector;
        void Apply() override { log += 'a'; }
        void OnStart() override { log += 's'; }
        void OnFinish() override { log += 'f'; }
        std::string log;
    };
    auto run = [](const TimeWindow& window, const std::vector<float>& steps) {
        auto recorder = MakeRef<Recorder>(window);
        auto node = NodeWith(recorder);
        for (float step : steps) node->Update(step);
        return recorder->log;
    };
    EXPECT_EQ(run({1, 2}, {0.5f, 0.5f, 0.5f, 1, 1}), "saaaf");
    EXPECT_EQ(run({1, 2}, {0.5f, 2}), "af");
    EXPECT_EQ(run({0, 0}, {}), "af");
}

TEST(Effector, SplineAtASpeedEndsWhereThePathDoes) {
    auto node = NodeWith(new MoveAlongSplineEffector(100.0f, MakeStraightPath(), 0, -1));
    int steps = 0;
    for (; !node->effectors.empty(); ++steps) node->Update(0.1f);
    EXPECT_NEAR(steps, 25, 1);
    EXPECT_EQ(node->center.x, 250);
}

TEST(Effector, FloatingStaysWithinItsOffsets) {
    SeedCRand(1);
    auto node = NodeWith(new FloatEffector({0, 1, true}, {10, 20, 30, 0}, 500));
    for (int i = 0; i < 500; ++i) {
        FloatPoint before = node->offset;
        node->Update(0.01f);
        EXPECT_LE(std::hypot(node->offset.x - before.x, node->offset.y - before.y), 5.01f);
        if (i <= 100) continue;  // on its way there
        EXPECT_TRUE(node->offset.x >= 10 && node->offset.x < 40 && node->offset.y == 20) << node->offset.x;
    }
    node->Update(1000000);  // the game was left open for days
    const FloatPoint then = node->offset;
    for (int i = 0; i < 3; ++i) node->Update(0.001f);
    EXPECT_NE(node->offset, then);
    auto still = NodeWith(new FloatEffector({0, 1, true}, {10, 20, 30, 40}, 0));
    still->Update(1);
    EXPECT_EQ(still->offset, FloatPoint{});
}

TEST(Effector, SoundPlaysThroughTheGame) {
    struct Game : GameServices {
        bool LoadEffectSound(const std::string&, const std::string&) override { return true; }
        void PlayEffectSound(const std::string& name) override { played += name; }
        bool IsEyeCandyOn() const override { return true; }
        std::string played;
    };
    auto node = NodeWith(new SoundEffector({0, 1}, "silent"));
    Game game;
    node = NodeWith(new SoundEffector({0.5f, 1}, "click"));
    EXPECT_EQ(game.played, "");
    for (int i = 0; i < 10; ++i) node->Update(0.1f);
    EXPECT_EQ(game.played, "click");
}

class CompositeEffectorTest : public testing::Test {
protected:
    Ref<CompositeEffector> Load(const std::string& text) {
        folder.Write("effect.xml", text);
        XmlFile file("effect.xml");
        auto effect = MakeRef<CompositeEffector>();
        effect->LoadEffect(file.GetChild("E"));
        return effect;
    }
    TempFolder folder;
};

TEST_F(CompositeEffectorTest, ReadsAllKinds) {
    ErrorOutput errors;
    auto effect = Load(R"(<E>
        <Effect name="move" start="0" end="1" src="0" dst_x="10"/>
        <Effect name="scale" start="0" end="1" src_x="1" src_y="1" dst="2"/>
        <Effect name="rotate" start="0" end="1" src="0" dst="90"/>
        <Effect name="alpha" start="0" end="0.5" src="0" dst="100"/>
        <Effect name="fade" start="0" end="9" src="0" dst="1"/></E>)");
    EXPECT_EQ(effect->window.end, 1);
    auto node = NodeWith(effect->Clone());
    node->Update(1);
    EXPECT_EQ(node->center, (FloatPoint{310, 200}));
    EXPECT_EQ(node->scaleX, 2);
    EXPECT_EQ(node->scaleY, 2);
    EXPECT_NEAR(node->angle, 1.5707964f, 1e-6);
    EXPECT_EQ(node->color.alpha, 100);
    EXPECT_NE(errors.Take().find("no part \"fade\""), std::string::npos);
}

TEST_F(CompositeEffectorTest, AShortStepDoesNotEndALongerOne) {
    const std::string fade = R"(<Effect name="alpha" end="3" src="0" dst="90"/>)",
                      flicker = R"(<Effect name="alpha" start="1" end="2" src="200" dst="200"/>)";
    auto node = NodeWith(Load("<E>" + fade + flicker + "</E>")->Clone());
    std::vector<int> seen;
    for (int step = 0; step < 6; ++step) {
        node->Update(0.5f);
        seen.push_back(node->color.alpha);
    }
    EXPECT_EQ(seen, (std::vector{15, 200, 200, 200, 75, 90}));
}

TEST_F(CompositeEffectorTest, PausesAfterItsLastEffect) {
    auto effect =
        Load(R"(<E timeout="1" timeoutrand="2"><Effect name="alpha" start="0" end="1" src="0" dst="9"/></E>)");
    for (int i = 0; i < 20; ++i) {
        auto clone = effect->Clone();
        EXPECT_GE(clone->window.end, 2);
        EXPECT_LE(clone->window.end, 4);
        auto node = NodeWith(clone);
        for (int step = 0; step < 15; ++step) node->Update(0.1f);
        EXPECT_EQ(node->color.alpha, 9);
        EXPECT_FALSE(node->EffectorsFinished());
        node->Update(3);
        EXPECT_TRUE(node->effectors.empty());
    }
}

TEST_F(CompositeEffectorTest, ChildrenFollowTheNode) {
    auto effect = Load(R"(<E><Effect name="alpha" start="0" end="1" src="0" dst="100"/></E>)");
    auto clone = effect->Clone();
    auto first = NodeWith(clone), second = MakeRef<Graphic>();
    first->CopyTo(*second);
    first = nullptr;
    second->Update(0.5f);
    EXPECT_EQ(second->color.alpha, 50);
    second = nullptr;
    clone->Update(1);
}

TEST(Modifiers, BendTheWay) {
    EXPECT_NEAR(modifiers::SinExpand().Apply(0.5f), 0.29289f, 1e-5);
    EXPECT_NEAR(modifiers::SinDiminish().Apply(0.5f), 0.70711f, 1e-5);
    EXPECT_NEAR(modifiers::FullArc().Apply(0.5f), 0.5f, 1e-6);
    EXPECT_NEAR(modifiers::FullArc().Apply(7), 1, 1e-6);
    EXPECT_NEAR(CosInterpolate(-0.5f, 0, 3.1415927f), 0.5f, 1e-6);
}
