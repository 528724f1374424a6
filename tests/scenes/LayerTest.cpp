#include "game/ispy/layers/SpecLayer.h"
#include "tests/scenes/SceneTest.h"

using Layers = SceneTest;

TEST_F(Layers, AreHitByThePixel) {
    Load("", R"(
        <Layer name="ramp" path="ramp" x="10" y="10"/>
        <Layer name="box" path="ramp" x="10" y="20" by_rect="1"/>
        <Layer name="low" path="red" x="100" y="100"/>
        <Layer name="high" path="half" x="105" y="100"/>
        <Layer name="hidden" path="red" x="100" y="100" visible="0"/>
        <Layer name="glass" path="red" x="100" y="100" transparent="1"/>
        <Layer name="bare" x="100" y="100"/>
        <Layer name="masked" path="red" x="200" y="100" mask="bar" mask_x="190" mask_y="105"/>)");
    const std::tuple<int, int, const char*> hits[] = {
        {11, 10, ""},    {12, 10, "ramp"},     {13, 10, "ramp"},  {14, 10, ""},        {12, 9, ""},
        {10, 20, "box"}, {9, 20, ""},          {100, 100, "low"}, {105, 100, "high"},  {115, 119, "low"},
        {115, 120, ""},  {190, 105, "masked"}, {205, 102, ""},    {229, 114, "masked"}};
    for (const auto& [x, y, name] : hits) EXPECT_EQ(HitAt(x, y), name) << x << "," << y;
    Layer("high").clickable = false;
    EXPECT_EQ(HitAt(105, 100), "");
}

TEST_F(Layers, ATurnedOneIsHitAsItIsSeenOnlyWhenItAsks) {
    Load(R"(<Object name="exact" rotation="90"/><Object name="plain" rotation="90"/><Object name="gone" scale="0"/>)",
         R"(
        <Layer name="exact" path="bar" x="100" y="100" by_transform="1"/><Layer name="plain" path="bar" x="200" y="100"/>
        <Layer name="gone" path="bar" x="300" y="100" by_transform="1"/>)");
    EXPECT_EQ(HitAt(120, 88), "exact");
    EXPECT_EQ(HitAt(102, 105), "");
    EXPECT_EQ(HitAt(220, 88), "");
    EXPECT_EQ(HitAt(202, 105), "plain");
    EXPECT_EQ(HitAt(320, 105), "");
}

TEST_F(Layers, TheSpecialListIsAskedFirstAndAloneWhenStrict) {
    const std::string layers = cLayers + R"(<Layer name="lid" path="blue" x="100" y="100"/>)";
    Load(R"(<SpecialIntersectionList><Layer name="a"/></SpecialIntersectionList>)", layers);
    EXPECT_EQ(HitAt(110, 110) + HitAt(210, 110), "ab");
    Load(R"(<SpecialIntersectionList strict="1"><Layer name="a"/></SpecialIntersectionList>)", layers);
    EXPECT_EQ(HitAt(110, 110) + HitAt(210, 110), "a");
}

TEST_F(Layers, AreDrawnInTheOrderOfTheFilesAtTheOffsetOfTheMetaFile) {
    Load(R"(<Effect name="under" before="a"/><Effect name="over" after="a"/><Effect name="last"/>
            <Group name="group"/><Offset x="10" y="20"/>)",
         R"(<Offset x="500"/><Layer name="a" path="red"/><Layer name="b" path="green" x="10"/>)");
    EXPECT_EQ(Order(), "under a over b group last [top]");
    EXPECT_EQ(DrawnIn({0, 0, 600, 100}), Rect(10, 20, 30, 20));
    EXPECT_EQ(PixelAt(19, 20), cRed);
    EXPECT_EQ(PixelAt(20, 20), cGreen);
    level->InsertLayer(std::make_unique<ispy::SpecLayer>("own"), "b", ispy::Level::Before);
    EXPECT_EQ(Order(), "under a over own b group last [top]");
}

TEST_F(Layers, AGroupHidesFadesAndBelongsToAnObjectAsOne) {
    Load(R"(<Group name="both"><Layer name="a"/><Layer name="b" assign="0"/></Group><Object name="both"/>)");
    EXPECT_EQ(level->ObjectAt(110, 110), &Object("both"));
    EXPECT_EQ(level->ObjectAt(210, 110), nullptr);
    EXPECT_EQ(Layer("both").GetImage()->GetWidth(), 120);
    Do(R"(<Action name="layerstate" layer="both" visible="0"/>)");
    Run(0.5f);
    EXPECT_NEAR(Picture("b").color.alpha, 127, 4);
    EXPECT_EQ(HitAt(110, 110), "");
    Run(0.6f);
    EXPECT_FALSE(Layer("a").visible || Layer("b").visible);
    Do(R"(<Action name="layerstate" layer="both" visible="1"/>)");
    Run(1.1f);
    EXPECT_EQ(HitAt(110, 110), "a");
    EXPECT_EQ(PixelAt(210, 110), cGreen);
}

TEST_F(Layers, AGroupIsCarriedAboutWithAllItHas) {
    Load(R"(<Group name="both"><Layer name="a"/><Layer name="b"/></Group>)");
    ispy::Layer& group = Layer("both");
    EXPECT_EQ(group.GetRect(), Layer("a").GetRect());
    group.visible = false;
    Run(0.01f);
    EXPECT_EQ(PixelAt(110, 110) + PixelAt(210, 110), cNothing);
    group.SetPosition(300, 400);
    const RenderTarget target = RenderTarget::Create(1024, 768);
    group.Draw(*target.context);
    EXPECT_EQ(Bounds(*target.image, {0, 0, 1024, 768}), Rect(300, 400, 120, 20));
}

TEST_F(Layers, AScrollerRepeatsAcrossTheScreenOrStartsOver) {
    Load(R"(<Effect><Scrollers>
        <Scroller path="half" pos_y="0" speed_x="-5" cycle_x="1"/>
        <Scroller path="blue" pos_y="50" pos_x="100" from_x="150" to_x="100" speed_x="40"/>
        </Scrollers></Effect>)",
         "");
    Run(1);
    EXPECT_NE(PixelAt(1002, 5), cNothing);
    EXPECT_EQ(PixelAt(1008, 5), cNothing);
    EXPECT_NEAR(DrawnIn({0, 50, 300, 20}).x, 140, 1);
    Run(0.5f);
    EXPECT_NEAR(DrawnIn({0, 50, 300, 20}).x, 110, 2);
}

TEST_F(Layers, ParticlesGoAlongWithTheOffset) {
    Load(R"(<Effect name="sparks" particles="ps/trail.ps" x="300" y="300"/>)", "");
    Layer("sparks").SetOffset(200, 0);
    Run(1);
    EXPECT_GT(DrawnIn({450, 250, 100, 100}).width, 0);
    EXPECT_EQ(DrawnIn({250, 250, 100, 100}).width, 0);
}

TEST_F(Layers, TextStandsOnItsLayerAndFollowsItOnlyWhenAsked) {
    const auto drawn = [this](const std::string& attributes) {
        Load(R"(<LayerText layer="sign" font="fonts/Names18.txt" color="FFFFFFFF" text=":lvl:HHH HHH" )" + attributes +
                 "/>",
             R"(<Layer name="sign" path="red" x="200" y="200"/>)");
        Layer("sign").drawGraphic = false;
        Draw();
        Layer("sign").MoveBy(0, 100);
        return DrawnIn({0, 0, 500, 400});
    };
    const Rect centred = drawn("");
    EXPECT_NEAR(centred.x + centred.width / 2, 210, 3);
    EXPECT_NEAR(centred.y + centred.height / 2, 210, 6);
    EXPECT_EQ(drawn(R"(with_layer="1" offset="7,0")"),
              Rect(centred.x + 7, centred.y + 100, centred.width, centred.height));
    EXPECT_NEAR(drawn(R"(abs_pos="30,30")").x, 30, 3);
    EXPECT_NEAR(drawn(R"(abs_pos="30,30" pos="5,5")").x, 205, 3);
    EXPECT_GT(drawn(R"(width="60")").height, 2 * centred.height);
    EXPECT_NEAR(drawn(R"(angle="90")").height, centred.width, 4);
    EXPECT_TRUE(level->FindLayerTextEffect("sign"));
    Layer("sign").graphic->SetAlpha(0);
    EXPECT_EQ(DrawnIn({0, 0, 500, 400}).width, 0);
}

TEST_F(Layers, APaleAnimationKeepsItsOpacityWhileItsFramesMix) {
    Load(
        "",
        R"(<Layer name="film" path="red" fps="10" smooth="1" alpha="128"><Image path="green"/><Image path="blue"/></Layer>)");
    for (int step = 0; step < 35; ++step, Run(0.01f)) EXPECT_NEAR(PixelAt(5, 5) >> 24, 128, 3) << step;
}

TEST_F(Layers, AFadeThatIsTurnedBackGoesOnFromWhereItIs) {
    const std::string fade = R"(<Action name="layerstate" layer="a" visible=")",
                      toggle = R"(<Action name="switchlayer" fade_time="1")";
    const std::string states =
                          R"(<Object name="lid"><Layer name="a" active="1"/><Layer name="b" visible="0"/></Object>)",
                      film = R"(<Object name="film"/>)";
    const struct {
        std::string objects, there, back;
    } cases[] = {
        {cObjects, fade + R"(0"/>)", fade + R"(1"/>)"},
        {states, toggle + "/>", toggle + "/>"},
        {states + film, toggle + R"( layer="film"/>)", toggle + R"( target="film" layer="lid"/>)"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.there);
        Load(each.objects);
        Do(each.there);
        Run(0.6f);
        EXPECT_NEAR(Picture("a").color.alpha, 102, 3);
        Do(each.back);
        EXPECT_NEAR(Picture("a").color.alpha, 102, 3);
        Run(0.5f);
        EXPECT_NEAR(Picture("a").color.alpha, 178, 3);
        Do(each.there);
        EXPECT_NEAR(Picture("a").color.alpha, 178, 3);
        Run(1.1f);
        EXPECT_FALSE(Layer("a").visible);
        Do(each.back);
        EXPECT_EQ(Picture("a").color.alpha, 0);
        Run(1.1f);
        EXPECT_EQ(PixelAt(110, 110), cRed);
        EXPECT_EQ(HitAt(110, 110), "a");
    }
}

TEST_F(Layers, NoFrameLiesBetweenTwoPictures) {
    const std::string group = R"(<Group name="group" visible="0"><Layer name="b"/><Layer name="film"/></Group>)";
    Load(group + R"(<Object name="a"><Layer name="a" active="1"/><Layer name="group"/>
            <OnTimer timer_id="t" action="switchlayer" fade_time="0"/></Object>)");
    Do(R"(<Action name="timer" id="t" time="0.05" multi="1"/>)");
    for (int step = 0; step < 30; ++step) {
        Run(0.01f);
        const bool single = PixelAt(110, 110) != 0;
        EXPECT_EQ(PixelAt(210, 110) != 0, !single) << step;
        EXPECT_EQ(PixelAt(310, 110) != 0, !single) << step;
    }
    Load();
    Play(R"(<Effect name="composite"><Effect name="alpha" src="0" dst="255" end="1"/></Effect>)");
    EXPECT_EQ(PixelAt(110, 110), cNothing);
}

TEST_F(Layers, TextKeepsToTheMiddleOfALayerThatGrows) {
    const auto drawn = [this](const std::string& scale, const std::string& anchor = "") {
        Load(
            R"(<Object name="sign" scale=")" + scale +
                R"("/><LayerText layer="sign" font="fonts/Names18.txt" color="FFFFFFFF" text=":lvl:HHH HHH" with_layer="1"/>)",
            R"(<Layer name="sign" path="red" x="200" y="200" )" + anchor + "/>");
        Layer("sign").drawGraphic = false;
        return DrawnIn({0, 0, 500, 400});
    };
    const Rect plain = drawn("1");
    EXPECT_EQ(drawn("3"), plain);
    EXPECT_EQ(drawn("3", R"(anchor_x="0" anchor_y="10")"), Rect(plain.x + 20, plain.y, plain.width, plain.height));
}
