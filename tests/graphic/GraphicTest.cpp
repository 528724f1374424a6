#include "game/graphic/nodes/Graphic.h"

#include <gtest/gtest.h>

#include <cmath>

#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/MoveEffector.h"
#include "game/graphic/effectors/RotateEffector.h"
#include "game/graphic/nodes/FillRectGraphic.h"
#include "game/graphic/nodes/MetaGraphic.h"

using namespace graphic;
using Lumo::MakeRef;
using Lumo::Ref;

namespace {

class Box : public Graphic {
public:
    explicit Box(int width = 100, int height = 50) : width(width), height(height) {}
    int GetWidth() const override { return width; }
    int GetHeight() const override { return height; }
    int width, height;
};

}

TEST(Graphic, CentreAndCornerFollowEachOther) {
    Box box;
    box.SetCenter(200, 100);
    box.SetScale(2);
    EXPECT_EQ(box.topLeft, (FloatPoint{100, 50}));
    box.SetTopLeft(0, 0);
    EXPECT_EQ(box.center, (FloatPoint{100, 50}));
    box.SetOffset(3.9f, -3.9f);
    EXPECT_EQ(box.GetRect(), Rect(3, -3, 200, 100));
}

TEST(Graphic, AnglesStayWithinOneTurn) {
    constexpr struct {
        float set, kept;
    } cases[] = {
        {-0.5f, 5.7831855f}, {6.2831855f, 0}, {20, 1.1504445f}, {-1e-9f, 0}, {INFINITY, 0}, {NAN, 0},
    };
    for (auto [set, kept] : cases) {
        Graphic node;
        node.SetAngle(set);
        EXPECT_NEAR(node.angle, kept, 1e-5) << set;
    }
    Graphic node;
    node.SetAngle(1e30f);
    EXPECT_TRUE(node.angle >= 0 && node.angle < 6.2831855f);
}

TEST(Graphic, TransformTurnsAboutThePivot) {
    Box box;
    box.SetCenter(10, 20);
    EXPECT_FALSE(box.IsTransformed());
    box.SetScale(1.00005f);
    EXPECT_FALSE(box.IsTransformed());
    box.SetScale(2);
    box.SetAngle(float(M_PI / 2));
    EXPECT_TRUE(box.IsTransformed());
    box.SetPivotFromCenter(0, 0);
    // The picture's top left corner is the point that stays.
    FloatPoint corner = box.GetTransform().GetMatrix().TransformPoint(-50, -25);
    EXPECT_NEAR(corner.x, 10 - 50, 1e-4);
    EXPECT_NEAR(corner.y, 20 - 25, 1e-4);
}

TEST(Graphic, EffectorsMoveWithCopyTo) {
    auto source = MakeRef<Box>(), destination = MakeRef<Box>();
    Ref<Effector> fade = new AlphaEffector({0, 1}, 0, 200);
    source->AddEffector(fade);
    source->SetCenter(7, 8);
    source->CopyTo(*destination);
    EXPECT_TRUE(source->effectors.empty());
    EXPECT_EQ(destination->center, (FloatPoint{7, 8}));
    source = nullptr;
    destination->Update(0.5f);
    EXPECT_EQ(destination->color.alpha, 100);
}

TEST(Graphic, EffectorOutlivesItsNode) {
    Ref<Effector> fade = new AlphaEffector({0, 1}, 0, 200);
    auto first = MakeRef<Box>();
    first->AddEffector(fade);
    auto copy = MakeRef<Box>(*first);
    first = nullptr;
    copy->FinishEffectors();
    EXPECT_TRUE(fade->IsFinished());
    EXPECT_EQ(copy->color.alpha, 0);

    auto other = MakeRef<Box>();
    Ref<Effector> removed = new AlphaEffector({0, 1}, 0, 200);
    other->AddEffector(removed);
    other->RemoveEffector(removed);
    other = nullptr;
    removed->Update(2);
    EXPECT_TRUE(removed->IsFinished());
}

TEST(Graphic, FinishingLeavesEndlessEffectorsRunning) {
    Box box;
    box.AddEffector(new RotateEffector({0, 1, true}, 0, 6));
    EXPECT_TRUE(box.EffectorsFinished());
    box.AddEffector(new AlphaEffector({0, 0.5f}, 0, 9));
    box.AddEffector(new AlphaEffector({1e7f, 1e8f}, 0, 77));  // years
    box.FinishEffectors();
    EXPECT_EQ(box.color.alpha, 77);
    EXPECT_EQ(box.effectors.size(), 1u);
}

TEST(Graphic, EffectorMayChangeTheListWhileItActs) {
    struct Chain : AlphaEffector {
        using AlphaEffector::AlphaEffector;
        void OnFinish() override { target->SetEffector(new AlphaEffector({0, 1}, 50, 60)); }
    };
    Box box;
    box.AddEffector(new Chain({0, 0.5f}, 0, 10));
    box.Update(1);
    ASSERT_EQ(box.effectors.size(), 1u);
    EXPECT_EQ(box.color.alpha, 50);
}

TEST(MetaGraphic, MovesAndTurnsItsChildren) {
    auto first = MakeRef<Box>(), second = MakeRef<Box>(10, 10);
    second->SetCenter(5, 5);
    MetaGraphic group;
    EXPECT_EQ(group.GetWidth(), 0);
    group.children = {first, second};
    EXPECT_EQ(group.GetWidth(), 100);
    group.AddEffector(new MoveEffector({0, 1}, 0, 0, 100, 10));
    group.Update(1);
    EXPECT_EQ(first->center, (FloatPoint{100, 10}));
    EXPECT_EQ(second->center, (FloatPoint{105, 15}));
    EXPECT_EQ(second->topLeft, (FloatPoint{100, 10}));
    group.SetAngle(1);
    group.SetColor({1, 2, 3, 4});
    group.SetScale(2);
    EXPECT_EQ(second->angle, 1);
    EXPECT_EQ(second->color, Color(1, 2, 3, 4));
    EXPECT_EQ(second->scaleY, 2);
    EXPECT_EQ(second->center, (FloatPoint{105, 15}));
}

TEST(ParseHexColor, ReadsWhatItCan) {
    EXPECT_EQ(ParseHexColor("FF000080"), Color(255, 0, 0, 128));
    EXPECT_EQ(ParseHexColor("ff00zz80 more"), Color(255, 0, 0, 128));
    EXPECT_EQ(ParseHexColor("FFF"), Color(0, 0, 0, 255));
}
