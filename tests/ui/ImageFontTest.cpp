#include <thread>

#include "FontTest.h"
#include "framework/app/basics/TextUtils.h"

using namespace Lumo;

class ImageFontTest : public FontTest {
protected:
    // The picture's upper left part, one letter for each colour, and a dot for black.
    std::string Drawn(const std::string& text, Font* font, int x, int y, int width, int height) {
        Graphics graphics(screen.Get());
        graphics.FillRect(0, 0, app.width, app.height);
        graphics.SetFont(font);
        graphics.SetColor(Color(200, 100, 0));
        graphics.DrawString(text, x, y);
        EXPECT_EQ(graphics.GetColor(), Color(200, 100, 0));
        std::string drawn;
        for (int row = 0; row < height; ++row, drawn += '\n')
            for (int column = 0; column < width; ++column) drawn += Letter(Pixel(column, row));
        return drawn;
    }
    static char Letter(uint32_t pixel) {
        const int red = int(pixel >> 16);
        return red > 190 ? '#' : red > 90 ? '+' : pixel & 0xFF ? 's' : '.';
    }
};

TEST_F(ImageFontTest, DrawsLayersOverEachOther) {
    // The shadow comes last in the file, yet it lies beneath all letters.
    Ref<ImageFont> font =
        Load(Layer("Main", "LayerSetKerningPairs Main ('AB') (-2);") +
             "CreateLayerFrom Shadow Main; LayerSetColorMult Shadow (0 0 0 1); LayerSetColorAdd Shadow (0 0 1 0);"
             "LayerSetOffset Shadow (1 1); LayerSetBaseOrder Shadow -1;");
    EXPECT_EQ(Drawn("AB A", font.Get(), 1, 4, 12, 6), ".###+...###.\n"
                                                      ".###+s..###s\n"
                                                      ".###+s..###s\n"
                                                      ".###+s..###s\n"
                                                      "..ssss...sss\n"
                                                      "............\n");
}

TEST_F(ImageFontTest, MeasuresWithKerningAndSpacing) {
    Ref<ImageFont> font =
        Load(Layer("Main", "LayerSetKerningPairs Main ('AB' 'BB') (-2 -90); LayerSetSpacing Main 1;"));
    const struct {
        const char* text;
        int width;
    } cases[] = {{"", 0}, {"A", 4}, {"AB", 4 + 3 - 2 + 1}, {"BA", 3 + 4 + 1}, {"BB", 3}, {"A A", 4 + 2 + 4 + 2},
                 {"?", 0}};
    for (const auto& test : cases) {
        EXPECT_EQ(font->StringWidth(std::string(test.text)), test.width) << test.text;
        int drawnWidth = -1;
        std::vector<Rect> places(3);
        Graphics graphics(screen.Get());
        font->DrawStringDetailed(graphics, 10, 10, Utf8ToWide(test.text), Color::White, Rect(), &places, &drawnWidth);
        EXPECT_EQ(drawnWidth, test.width) << test.text;
        EXPECT_EQ(places.size(), std::string(test.text).size());
    }
    // With its kerning "AB AB" is 6 + 1 + 2 + 1 + 6 wide.
    Graphics graphics;
    graphics.SetFont(font.Get());
    EXPECT_EQ(graphics.GetWordWrappedHeight(16, std::string("AB AB")), 4);
    EXPECT_EQ(graphics.GetWordWrappedHeight(15, std::string("AB AB")), 8);
}

TEST_F(ImageFontTest, ChoosesLayersBySizeAndTags) {
    Ref<ImageFont> font =
        Load(Layer("Small", "LayerPointRange Small 0 10; SetDefaultPointSize 10; LayerSetAscentPadding Small 3;") +
             Layer("Large", "LayerPointRange Large 11 -1; LayerSetCharWidths Large ('A') (40);") +
             Layer("Bold", "LayerRequireTags Bold ('bold'); LayerSetCharWidths Bold ('A') (50);"
                           "LayerExcludeTags Large ('bold'); LayerSetAscentPadding Bold 2;"));
    auto width = [&] { return font->CharWidth('A'); };
    EXPECT_EQ(width(), 4);
    EXPECT_EQ(font->GetAscentPadding(), 3);
    font->SetPointSize(11);
    EXPECT_EQ(width(), 40);
    EXPECT_TRUE(font->AddTag("bold"));
    EXPECT_EQ(width(), 50);
    EXPECT_EQ(font->GetAscentPadding(), 2);
    EXPECT_FALSE(font->HasTag("bold"));
    EXPECT_TRUE(font->HasTag("BOLD"));
    EXPECT_FALSE(font->AddTag("BOLD"));

    Ref<Font> copy = font->Duplicate();
    EXPECT_TRUE(font->RemoveTag("Bold"));
    EXPECT_FALSE(font->RemoveTag("Bold"));
    EXPECT_EQ(width(), 40);
    EXPECT_EQ(copy->CharWidth('A'), 50);
}

TEST_F(ImageFontTest, ScalesItsPictures) {
    Ref<ImageFont> font = Load(Layer("Main", "LayerSetOffset Main (1 0);"));
    font->SetScale(2);
    EXPECT_EQ(font->StringWidth(std::string("AB")), 14);
    EXPECT_EQ(font->GetAscent(), 8);
    EXPECT_EQ(font->GetHeight(), 8);
    const std::string drawn = Drawn("A", font.Get(), 0, 8, 10, 9);
    EXPECT_EQ(drawn.substr(4 * 11, 11), "..######..\n");
    EXPECT_EQ(drawn.substr(8 * 11, 11), "..........\n");
    font->SetScale(1e9);  // no picture can be that large
    EXPECT_EQ(Drawn("A", font.Get(), 0, 8, 4, 1), "....\n");
}

TEST_F(ImageFontTest, BrokenFontsDrawNothing) {
    Ref<ImageFont> broken = Load(Layer("Main", "Nonsense;")), empty = MakeRef<ImageFont>();
    for (ImageFont* font : {broken.Get(), empty.Get()}) {
        EXPECT_EQ(font->StringWidth(std::string("AB")), 0);
        EXPECT_EQ(Drawn("AB", font, 0, 4, 4, 1), "....\n");
    }
}

TEST_F(ImageFontTest, LongTextsEndWhereTheRoomForCharactersDoes) {
    Ref<ImageFont> font = Load(Layer("Main") + "CreateLayerFrom Second Main;");
    int width = 0;
    Graphics graphics(screen.Get());
    font->DrawStringDetailed(graphics, 0, 0, std::wstring(5000, 'A'), Color::White, Rect(), nullptr, &width);
    EXPECT_EQ(width, 2048 * 4);
}

class ImageFontThreadTest : public ImageFontTest {};

// Boards are built on one thread, with fonts of their own, while another one is drawn.
TEST_F(ImageFontThreadTest, TwoThreadsCopyAndDrawOneFont) {
    Ref<ImageFont> font = Load(Layer("Main", "LayerSetPointSize Main 10; SetDefaultPointSize 10;"));
    auto use = [&](int size) {
        Ref<MemoryImage> target = MakeRef<MemoryImage>(&app);
        target->Create(50, 20);
        for (int i = 0; i < 200; ++i) {
            Ref<ImageFont> copy = static_cast<ImageFont*>(font->Duplicate());
            if (i % 10 == 0) copy->SetPointSize(size);
            EXPECT_EQ(copy->StringWidth(std::string("AA")), i % 10 == 0 ? 8 * size / 10 : 8);
            Graphics graphics(target.Get());
            graphics.SetFont(copy.Get());
            graphics.DrawString(std::string("AB?C"), 0, 10);
        }
    };
    std::thread other(use, 20);
    use(30);
    other.join();
    EXPECT_EQ(font->RefCount(), 1);
}
