#include <cmath>

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/animation/Animation.h"
#include "game/graphic/animation/ShakerList.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/MoveAlongSplineEffector.h"
#include "game/graphic/effectors/RotateEffector.h"
#include "game/graphic/effectors/ScaleEffector.h"
#include "game/graphic/nodes/AnimatedImageGraphicEx.h"
#include "game/graphic/nodes/ScaledWhenNeededImageGraphic.h"
#include "game/graphic/pictures/ImagePixels.h"
#include "tests/graphic/SceneTest.h"

using namespace graphic;
using Lumo::MakeRef;
using Lumo::Ref;

namespace {

class PictureTest : public SceneTest {
protected:
    // Yellow with a red top left quarter, so that a turn shows.
    void WriteSign(const std::string& path, int width, int height) {
        WritePicture(path, width, height,
                     [=](int x, int y) { return x < width / 2 && y < height / 2 ? 0xFFFF0000 : 0xFFFFFF00; });
    }
    Ref<AnimatedImageGraphic> MakeFrames(int count, float fps) {
        auto node = MakeRef<AnimatedImageGraphic>();
        for (int i = 0; i < count; ++i) node->AddFrame(MakePicture(10, 10, 0xFF000000u + i + 1));
        node->SetFps(fps);
        node->SetTopLeft(0, 0);
        return node;
    }
};

}

TEST_F(PictureTest, FliesTurnsScalesAndFades) {
    WriteSign("sign.png", 60, 40);
    im::NaturalCubicSpline path;
    path.AddPoints({{50, 250}, {150, 60}, {300, 220}, {450, 60}, {560, 240}});
    ImageGraphic sign("sign.png");
    ASSERT_TRUE(sign.HasImage());
    sign.AddEffector(new MoveAlongSplineEffector(TimeWindow{0, 1}, path, 0, -1));
    sign.AddEffector(new RotateEffector({0, 1}, 0, float(M_PI)));
    sign.AddEffector(new ScaleEffector({0, 1}, 0.5f, 1.5f));
    sign.AddEffector(new AlphaEffector({0.5f, 1}, 255, 60));
    Stage stage(620, 320);
    path.DebugDraw(stage.graphics);
    for (int step = 0; step <= 10; ++step) {
        sign.Draw(stage.graphics);
        sign.Update(0.1f);
    }
    stage.Save("flight");

    // At its end it stands on its head: the red quarter lies at the bottom right.
    stage.Clear();
    sign.SetAlpha(255);
    sign.SetCenter(300, 150);
    sign.Draw(stage.graphics);
    EXPECT_TRUE(stage.Shows(320, 163, 0xFF0000));
    EXPECT_TRUE(stage.Shows(280, 137, 0xFFFF00));
    EXPECT_TRUE(stage.Shows(350, 150, 0));
}

TEST_F(PictureTest, WithoutAPictureNothingIsDrawn) {
    Stage stage(20, 20);
    ImageGraphic missing("missing.png");
    EXPECT_FALSE(missing.HasImage());
    EXPECT_EQ(missing.GetWidth(), 0);
    missing.Draw(stage.graphics);
    CreateImageGraphic("")->Draw(stage.graphics);
    EXPECT_TRUE(stage.Shows(0, 0, 0));
}

TEST_F(PictureTest, FramesPlayLoopAndStop) {
    auto node = MakeFrames(5, 10);
    EXPECT_FLOAT_EQ(node->GetLength(), 0.5f);
    node->Update(0.27f);
    EXPECT_EQ(node->GetCurrentIndex(), 2);
    node->Update(0.28f);
    EXPECT_NEAR(node->time, 0.05f, 1e-5);
    EXPECT_EQ(node->GetCurrentIndex(), 0);
    node->SetFrame(7);
    EXPECT_EQ(node->GetCurrentIndex(), 0);
    Lumo::Image* first = node->GetCurrentImage();
    node->ReverseFrames();
    EXPECT_EQ(node->frames.back().Get(), first);

    node->once = true;
    node->Play();
    node->Update(0.55f);
    node->Update(1);
    EXPECT_EQ(node->GetCurrentIndex(), 4);
    EXPECT_TRUE(node->IsAtEnd());

    for (float fps : {0.0f, -3.0f}) {
        node->SetFps(fps);
        node->Play();
        node->Update(1);
        EXPECT_EQ(node->GetCurrentIndex(), 0) << fps;
    }
}

TEST_F(PictureTest, SetFrameShowsThatFrame) {
    for (float fps : {10.0f, 12.0f, 15.0f, 24.0f, 30.0f}) {
        auto node = MakeFrames(200, fps);
        for (int i = 0; i < 200; ++i) {
            node->SetFrame(i);
            EXPECT_EQ(node->GetCurrentIndex(), i) << fps;
        }
    }
}

TEST_F(PictureTest, FramesFadeIntoEachOther) {
    auto node = MakeRef<AnimatedImageGraphic>();
    for (uint32_t color : {0xFF0000FFu, 0xFF00FF00u, 0xFFFF0000u}) node->AddFrame(MakePicture(10, 10, color));
    node->SetFps(1);
    node->SetTopLeft(0, 0);
    node->blendMode = AnimatedImageGraphic::CrossFade;
    node->time = 2.5f;
    Stage stage(20, 20);
    auto drawn = [&] {
        stage.Clear();
        node->Draw(stage.graphics);
        return Color(stage.At(5, 5));
    };
    EXPECT_NEAR(drawn().blue, 127, 2);  // the last one turns into the first
    EXPECT_NEAR(drawn().red, 127, 2);
    node->once = true;
    EXPECT_NEAR(drawn().red, 255, 4);
}

TEST_F(PictureTest, SheetFramesStayOnTheirRegistrationPoint) {
    WritePicture("anim/sheet.png", 20, 10, [](int x, int) { return x < 10 ? 0xFFFF0000 : 0xFF00FF00; });
    folder.Write("anim/bird.xml", R"(<sequence><img name="sheet.png"/><framelist>
        <frame x="0" y="0" w="10" h="10"/><frame x="10" y="0" w="10" h="10" regx="5" regy="5"/></framelist></sequence>)");
    AnimatedImageGraphicEx bird("anim/bird.xml");
    ASSERT_TRUE(bird.HasImage());
    EXPECT_EQ(bird.bounds, Rect(-5, -5, 15, 15));
    bird.SetFps(10);
    bird.SetCenter(20, 20);
    Stage stage(40, 40);
    bird.Draw(stage.graphics);
    EXPECT_TRUE(stage.Shows(23, 23, 0xFF0000));
    bird.Update(0.15f);
    stage.Clear();
    bird.Draw(stage.graphics);
    EXPECT_TRUE(stage.Shows(15, 15, 0x00FF00));
    EXPECT_TRUE(stage.Shows(25, 25, 0));
    const auto isHit = [&](int x) { return GetImagePixel(bird.GetImage(), x, 5).alpha > 128; };
    EXPECT_TRUE(isHit(0) && isHit(9) && !isHit(10));  // as it is drawn, whatever the sheet shows there
    bird.Play();
    bird.Stop();
    EXPECT_EQ(bird.GetFrameIndex(), 0);

    AnimatedImageGraphicEx missing("missing.xml");
    missing.Update(1);
    missing.Draw(stage.graphics);
    EXPECT_EQ(missing.GetWidth(), 1);
}

TEST_F(PictureTest, ShakersSwayAboutTheirPivot) {
    WriteSign("sign.png", 20, 30);
    folder.Write("scene.xml",
                 R"(<Shakers><Shaker path="sign.png" x="40" y="10" cx="10" cy="0" amp="0.1" rnd="0.5" speed="2"/>
        <Shaker path="missing.png" amp="1"/></Shakers>)");
    XmlFile file("scene.xml");
    ShakerList shakers;
    shakers.Load(file.GetChild("Shakers"), 10.5f, 20.9f);
    SeedCRand(1);
    Stage stage(120, 90);
    shakers.Draw(stage.graphics);
    EXPECT_TRUE(stage.Shows(55, 35, 0xFF0000));  // the top left quarter, from (50, 30) on
    EXPECT_TRUE(stage.Shows(65, 55, 0xFFFF00));
    EXPECT_TRUE(stage.Shows(47, 35, 0));
    shakers.Update(10000000);  // the game was left open for days
    bool left = false, right = false;
    for (int step = 0; step < 500; ++step) {
        shakers.Update(0.01f);
        stage.Clear();
        shakers.Draw(stage.graphics);
        EXPECT_NE(stage.At(60, 32), 0u);  // hangs on its nail
        left |= stage.At(47, 56) != 0;
        right |= stage.At(73, 56) != 0;
    }
    EXPECT_TRUE(left && right);
}

TEST_F(PictureTest, FlipBookPlaysItsSequences) {
    for (const char* name : {"a.png", "b.png", "c.png", "d.png"}) WritePicture(name, 4, 4, 0xFFFFFFFF);
    folder.Write("book.xml", R"(<Frames>
        <Frame><image file="a.png"/><pos x="3" y="4"/></Frame><Frame><image file="missing.png"/></Frame>
        <Frame><image file="b.png"/></Frame><Frame><image file="c.png"/></Frame><!-- ends the list -->
        <Frame><image file="d.png"/></Frame></Frames>
        <Sequences><Sequence name="next" fps="10"><image idx="0"/><image idx="2"/><image idx="1"/><image idx="9"/></Sequence>
        <Sequence name="still"><image idx="1"/></Sequence></Sequences>)");
    struct Handler : AnimationFinishedHandler {
        void AnimationFinished() override { ++calls; }
        int calls = 0;
    } handler;
    Animation book("book.xml");
    book.SetFinishedHandler(&handler);
    EXPECT_EQ(book.GetFrameIndex(), 0);
    book.Play("next", false);
    std::string shown;
    for (int step = 0; step < 12; ++step, book.Update(0.05f)) shown += char('0' + book.GetFrameIndex());
    EXPECT_EQ(shown, "002211999999");
    EXPECT_EQ(handler.calls, 1);
    EXPECT_EQ(book.GetFrame(0)->y, 4);
    EXPECT_EQ(book.GetFrame(9), book.GetFrame(2));

    book.Play("next", true);
    for (int step = 0; step < 10; ++step) book.Update(0.05f);
    EXPECT_LT(book.GetFrameIndex(), 9);
    for (int step = 0; step < 100; ++step) book.Update(0.05f);
    EXPECT_EQ(handler.calls, 2);
    book.Play("unknown", true);
    EXPECT_EQ(book.GetSequenceName(), "next");
    book.Play("still", false);
    book.Update(100);
    EXPECT_EQ(book.GetFrameIndex(), 1);
    EXPECT_EQ(Animation("missing.xml").GetFrame(0), nullptr);
}
