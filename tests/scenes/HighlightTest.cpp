#include "game/ispy/effects/HighlightTemplates.h"
#include "game/ispy/effects/TempHighlight.h"
#include "tests/scenes/SceneTest.h"

class Highlights : public SceneTest {
protected:
    // On a picture of 200 by 200 at 300,300 whose left half is red.
    ispy::HighlightEffect& Start(const std::string& highlight) {
        std::vector<uint32_t> row(200);
        std::fill_n(row.begin(), 100, cRed);
        Paint("wide", 200, 200, row);
        Load(R"(<Object name="box"><Layer name="wide" active="1"/><Layer name="b"/>)" + highlight + "</Object>",
             cLayers + R"(<Layer name="wide" path="wide" x="300" y="300"/>)");
        Object("box").CurrentHighlightEffect()->Start();
        return *Object("box").CurrentHighlightEffect();
    }

    static Lumo::Ref<Lumo::MemoryImage> Sparks(const ispy::HighlightEffect& effect) {
        const RenderTarget target = RenderTarget::Create(1024, 768);
        target.context->SetColor({0, 0, 0, 1});
        effect.DrawParticles(*target.context);
        return target.image;
    }
    static bool HasSparksIn(const ispy::HighlightEffect& effect, const Rect& area) {
        return Bounds(*Sparks(effect), area).width > 0;
    }
};

TEST_F(Highlights, SparksAreBornOnThePictureAndRunOut) {
    ispy::HighlightEffect& effect = Start(R"(<Highlight type="hand_point_mask"/>)");
    EXPECT_TRUE(Object("box").IsHandPointHighlight());
    Run(2);
    EXPECT_TRUE(HasSparksIn(effect, {320, 320, 60, 160}));
    EXPECT_FALSE(HasSparksIn(effect, {425, 250, 150, 300}));
    effect.Finish();
    EXPECT_FALSE(effect.IsFinished());
    Run(2.1f);
    EXPECT_TRUE(effect.IsFinished());
}

TEST_F(Highlights, AMaskFileStandsInForThePicture) {
    ispy::HighlightEffect& effect =
        Start(R"(<Highlight type="hand_point_mask"><MaskedParticles mask="red"/></Highlight>)");
    Run(2);
    const Rect sparks = Bounds(*Sparks(effect), {250, 250, 300, 300});
    EXPECT_TRUE(sparks.Contains(400, 400));
    EXPECT_LT(sparks.height, 70);
}

TEST_F(Highlights, AnOutlineKeepsToTheEdge) {
    ispy::HighlightEffect& effect = Start(R"(<Highlight type="outline"/>)");
    Run(1);
    EXPECT_TRUE(HasSparksIn(effect, {395, 320, 10, 160}));
    EXPECT_FALSE(HasSparksIn(effect, {315, 315, 70, 170}));
    effect.Finish();
    EXPECT_TRUE(effect.IsFinished());
}

TEST_F(Highlights, SpecialSparksMayFollowTheCursor) {
    ispy::HighlightEffect& effect =
        Start(R"(<Highlight type="hand_point_star"><SpecialParticles with_cursor="1"/></Highlight>)");
    effect.MoveTo(800, 600);
    Run(1);
    EXPECT_TRUE(HasSparksIn(effect, {750, 550, 100, 100}));
    effect.KillParticles();
    EXPECT_FALSE(HasSparksIn(effect, {750, 550, 100, 100}));
}

TEST_F(Highlights, TheTintLeavesThePictureThatGotIt) {
    ispy::HighlightEffect& effect = Start(R"(<Highlight><Colorize color="800000FF"/></Highlight>)");
    effect.Start();
    EXPECT_NEAR(PixelAt(310, 310) >> 16 & 255, 128, 2);
    Object("box").NextState(false);
    effect.Finish();
    EXPECT_EQ(PixelAt(310, 310), cRed);
    EXPECT_EQ(Picture("b").color, Color::White);

    Load(R"(<Group name="both"><Layer name="a"/><Layer name="b"/></Group>
            <Object name="both"><Highlight><Colorize color="800000FF"/></Highlight></Object>)");
    Picture("b").SetAlpha(100);
    Object("both").CurrentHighlightEffect()->Start();
    EXPECT_EQ(Picture("b").color.red, 128);
    Object("both").CurrentHighlightEffect()->Finish();
    EXPECT_EQ(Picture("a").color, Color::White);
    EXPECT_EQ(Picture("b").color, Color(255, 255, 255, 100));
}

TEST_F(Highlights, AGlowIsAddedForAsLongAsItLasts) {
    Paint("grey", 20, 20, {0xFF404040});
    Load(R"(<Object name="a"/>)", R"(<Layer name="a" path="grey"/>)");
    ispy::TempHighlight glow(&Object("a"), 2);
    XmlFile file(WriteXml(R"(<Highlight><Colorize color="FF0000FF" additive="1"/></Highlight>)") + ".xml");
    glow.LoadHighlight(file.GetChild("Highlight"));
    const uint32_t plain = PixelAt(5, 5);
    glow.Start();
    Run(1.9f);
    EXPECT_NEAR(PixelAt(5, 5) >> 16 & 255, 0x80, 3);
    EXPECT_EQ(PixelAt(5, 5) & 0xFFFF, plain & 0xFFFF);
    Run(0.2f);
    EXPECT_EQ(PixelAt(5, 5), plain);
}

TEST_F(Highlights, AGroupGlowsAsAWhole) {
    Paint("grey", 20, 20, {0xFF404040});
    Load(R"(<Group name="both"><Layer name="a"/><Layer name="b"/></Group>
            <Object name="both"><Highlight><Colorize color="FF0000FF" additive="1"/></Highlight></Object>)",
         R"(<Layer name="a" path="grey"/><Layer name="b" path="grey" x="50"/><Layer name="c" path="grey" x="55"/>)");
    Object("both").CurrentHighlightEffect()->Start();
    EXPECT_NEAR(PixelAt(5, 5) >> 16 & 255, 0x80, 3);
    EXPECT_NEAR(PixelAt(52, 5) >> 16 & 255, 0x80, 3);
    EXPECT_NEAR(PixelAt(58, 5) >> 16 & 255, 0x40, 3);  // another layer lies over it

    Layer("both").visible = false;  // it flies
    Run(0.01f);
    const RenderTarget target = RenderTarget::Create(1024, 768);
    Layer("both").Draw(*target.context);
    EXPECT_NEAR(target.image->GetBits()[5 * 1024 + 5] >> 16 & 255, 0x80, 3);
    EXPECT_NEAR(target.image->GetBits()[5 * 1024 + 52] >> 16 & 255, 0x80, 3);
    Object("both").CurrentHighlightEffect()->Finish();
    Layer("both").visible = true;
    Run(0.01f);
    EXPECT_NEAR(PixelAt(52, 5) >> 16 & 255, 0x40, 3);
}

TEST_F(Highlights, APaleLayerStaysAsPaleAsItIs) {
    Load(R"(<Object name="a" alpha="100"><Highlight><Colorize color="800000FF"/></Highlight></Object>)");
    ispy::HighlightEffect& effect = *Object("a").CurrentHighlightEffect();
    for (int i = 0; i < 2; ++i) {
        effect.Start();
        EXPECT_EQ(Picture().color, Color(128, 0, 0, 100));
    }
    effect.Finish();
    EXPECT_EQ(Picture().color, Color(255, 255, 255, 100));
}

TEST_F(Highlights, ItsCursorPictureGoesWithIt) {
    const Lumo::Image* hand = player.App().cursorImages[13];
    ispy::HighlightEffect& effect = Start(R"(<Highlight cursor="13" cursorImage="red"/>)");
    EXPECT_TRUE(effect.ClaimsCursor() && effect.ClaimsCursor());
    EXPECT_EQ(player.App().GetCursorNum(), 13);
    EXPECT_NE(player.App().cursorImages[13], hand);
    effect.Finish();
    EXPECT_FALSE(effect.ClaimsCursor());
    EXPECT_EQ(player.App().cursorImages[13], hand);
    effect.Start();
    effect.ClaimsCursor();
    level.reset();
    EXPECT_EQ(player.App().cursorImages[13], hand);
}

TEST_F(Highlights, OfTwoTemplatesWithOneNameTheFirstStays) {
    XmlFile file(WriteXml(R"(<Profiles><Highlight name="x" cursor="2"/><Highlight name="x" cursor="3"/></Profiles>)") +
                 ".xml");
    ispy::HighlightTemplates::Instance().Load(file.GetChild("Profiles"));
    EXPECT_THAT(player.TakeErrors(), HasSubstr("duplicated highlight effect detected (x)"));
    Start(R"(<Highlight type="x"/>)").ClaimsCursor();
    EXPECT_EQ(player.App().GetCursorNum(), 2);
}
