#include "framework/display/images/DDImage.h"
#include "game/graphic/pictures/ScreenshotImage.h"
#include "game/graphic/text/NonScaledText.h"
#include "game/graphic/text/ScaledMultilineImageText.h"
#include "game/graphic/text/ScaledMultilineImageTextFixedWidth.h"
#include "tests/graphic/SceneTest.h"

using namespace graphic;
using Lumo::MakeRef;

namespace {

class TextTest : public SceneTest {
protected:
    Lumo::Ref<Lumo::Font> font = MakeRef<BlockFont>();
    Stage stage{300, 200};
};

}

TEST_F(TextTest, MeasuresWhatIsSeen) {
    constexpr struct {
        const char* text;
        int width;
    } cases[] = {
        {"four", 40}, {"^FF0000^red^oldclr^", 30}, {"a^^b", 30}, {"ab^FF00", 20}, {"", 0}, {"\xC3\xA4", 10},
    };
    NonScaledText text(font);
    ScaledImageText picture(font);
    for (auto [written, width] : cases) {
        text.SetText(written);
        picture.SetText(written);
        EXPECT_EQ(text.GetWidth(), width) << written;
        EXPECT_EQ(picture.GetWidth(), width) << written;
        EXPECT_EQ(picture.GetHeight(), 12) << written;
        EXPECT_EQ(picture.GetImage()->GetWidth(), width + 10) << written;
    }
}

TEST_F(TextTest, StaysCentredWhenTheTextChanges) {
    NonScaledText text(font);
    text.SetCenter(100, 50);
    text.SetColor({255, 0, 0});
    for (const char* written : {"ab", "abcdef"}) {
        text.SetText(written);
        EXPECT_EQ(text.GetTopLeft().x, 100 - text.GetWidth() / 2);
        stage.Clear();
        text.Draw(stage.graphics);
        int left = int(text.GetTopLeft().x), right = left + text.GetWidth();
        EXPECT_TRUE(stage.Shows(left + 4, 50, 0xFF0000)) << written;
        EXPECT_TRUE(stage.Shows(right - 5, 50, 0xFF0000)) << written;
        EXPECT_TRUE(stage.Shows(left - 3, 50, 0)) << written;
        EXPECT_TRUE(stage.Shows(right + 3, 50, 0)) << written;
    }
}

TEST_F(TextTest, PictureTextScales) {
    ScaledImageText text(font);
    text.SetColor({0, 255, 0});
    text.SetText("four");
    text.SetCenter(150, 100);
    text.Draw(stage.graphics);
    EXPECT_TRUE(stage.Shows(135, 100, 0x00FF00));
    EXPECT_TRUE(stage.Shows(100, 100, 0));
    text.SetScale(4);
    text.SetAlpha(128);
    stage.Clear();
    text.Draw(stage.graphics);
    EXPECT_TRUE(stage.Shows(80, 100, 0x008000));
    EXPECT_TRUE(stage.Shows(220, 100, 0x008000));
    stage.Save("scaled_text");

    text.ReleaseResources();
    text.SetText("other");
    text.Draw(stage.graphics);
    EXPECT_EQ(text.GetWidth(), 0);
}

TEST_F(TextTest, LinesWrapAndKeepTheirPlace) {
    ScaledMultilineImageText text(font);
    text.maxWidth = 100;
    text.justification = -1;
    text.SetOffset(30, 0);
    text.SetTopLeft(20, 40);
    text.SetText("four five sixsix");
    EXPECT_EQ(text.GetWidth(), 90);
    EXPECT_EQ(text.GetHeight(), 24);
    text.SetText("four five sixsix seven");
    EXPECT_EQ(text.topLeft, (FloatPoint{20, 40}));  // the offset is added only where it is drawn
    text.Draw(stage.graphics);
    EXPECT_TRUE(stage.Shows(54, 46, 0xFFFFFF));
    EXPECT_TRUE(stage.Shows(54, 58, 0xFFFFFF));
    EXPECT_TRUE(stage.Shows(44, 46, 0));
    stage.Save("lines");

    // A scaled text is drawn as a picture, in the colour that it was written in.
    stage.Clear();
    text.SetScale(2);
    text.SetColor({255, 0, 0});
    text.Draw(stage.graphics);
    EXPECT_TRUE(stage.Shows(int(text.GetTopLeft().x) + 10, int(text.GetTopLeft().y) + 10, 0xFFFFFF));

    ScaledMultilineImageTextFixedWidth wide(font);
    wide.maxWidth = 200;
    wide.SetText("four");
    EXPECT_EQ(wide.GetWidth(), 200);
}

TEST_F(TextTest, WithoutAFontNothingIsDrawn) {
    NonScaledText line(nullptr);
    ScaledImageText picture(nullptr);
    ScaledMultilineImageText lines(nullptr);
    ScaledMultilineImageTextFixedWidth wide(nullptr);
    ScaledImageText released(Lumo::MakeRef<BlockFont>());
    released.SetText("text");
    released.ReleaseResources();
    for (TextGraphic* text : std::initializer_list<TextGraphic*>{&line, &picture, &lines, &wide, &released}) {
        text->SetText("text");
        text->SetScale(2);
        text->Draw(stage.graphics);
        EXPECT_EQ(text->GetWidth(), 0);
    }
}

TEST(BlurPicture, SpreadsAndDarkens) {
    std::vector<uint32_t> white(9, 0xFFFFFFFF);
    BlurPicture(white.data(), 3, 3, 1, 2);
    EXPECT_EQ(white[4], Color(127, 127, 127).ToInt());
    EXPECT_EQ(white[0], Color(56, 56, 56).ToInt());
    std::vector<uint32_t> dot(25 * 9, 0xFF000000);
    dot[4 * 25 + 12] = 0xFFFF0000;
    BlurPicture(dot.data(), 25, 9, 10, 1);  // wider than the picture is high
    EXPECT_EQ(dot[12], 0xFF000000u | (255 / 21 / 21) << 16);
}

TEST_F(TextTest, ScreenshotIsTakenWhenFirstSeen) {
    app.width = 60, app.height = 40;
    ScreenshotImage shot(1, 2);
    shot.Draw(stage.graphics);
    EXPECT_EQ(shot.GetImage(), nullptr);  // no screen yet

    ASSERT_EQ(app.ddInterface->Init(nullptr, true), Lumo::DDInterface::RESULT_OK);
    Lumo::Graphics screen(app.ddInterface->GetScreenImage());
    screen.SetColor({200, 100, 0});
    screen.FillRect(0, 0, 60, 40);
    shot.SetAlpha(0);
    shot.Draw(stage.graphics);
    EXPECT_EQ(shot.GetImage(), nullptr);
    shot.SetAlpha(255);
    shot.Draw(stage.graphics);
    EXPECT_EQ(shot.GetWidth(), 60);
    EXPECT_TRUE(stage.Shows(30, 20, 0x643200));
    EXPECT_TRUE(app.ddInterface->mDrawSurface != nullptr);
    shot.SetAlpha(0);
    shot.Draw(stage.graphics);
    EXPECT_EQ(shot.GetImage(), nullptr);
}
