#include "framework/display/Graphics.h"

#include <gtest/gtest.h>

#include <functional>
#include <sstream>
#include <vector>

#include "framework/display/Font.h"

using namespace Lumo;

namespace {
std::string Text(const Rect& rect) {
    std::ostringstream text;
    text << rect.x << "," << rect.y << " " << rect.width << "x" << rect.height;
    return text.str();
}

// Records the calls that a Graphics makes to its picture.
struct Recorder : Image {
    std::vector<std::string> calls;
    Color color;

    Recorder() { mWidth = 100, mHeight = 80; }
    template <class... Parts> void Note(const Color& drawn, const Parts&... parts) {
        std::ostringstream text;
        ((text << parts), ...);
        calls.push_back(text.str());
        color = drawn;
    }
    void FillRect(const Rect& rect, const Color& drawn, int) override { Note(drawn, "fill ", Text(rect)); }
    void DrawLine(double x1, double y1, double x2, double y2, const Color& drawn, int) override {
        Note(drawn, "line ", x1, ",", y1, " ", x2, ",", y2);
    }
    void Blt(Image*, int x, int y, const Rect& source, const Color& drawn, int mode) override {
        Note(drawn, "blt", mode, " ", x, ",", y, " from ", Text(source));
    }
    void BltF(Image*, float x, float y, const Rect& source, const Rect&, const Color& drawn, int) override {
        Note(drawn, "bltF ", x, ",", y, " from ", Text(source));
    }
    void BltMirror(Image*, int x, int y, const Rect& source, const Color& drawn, int) override {
        Note(drawn, "mirror ", x, ",", y, " from ", Text(source));
    }
    void BltRotated(Image*, float x, float y, const Rect& source, const Rect&, const Color& drawn, int, double angle,
                    float centerX, float centerY) override {
        Note(drawn, "turn ", x, ",", y, " by ", angle, " about ", centerX, ",", centerY, " from ", Text(source));
    }
    void StretchBlt(Image*, const Rect& destination, const Rect& source, const Rect&, const Color& drawn, int,
                    bool fast) override {
        Note(drawn, fast ? "stretch " : "smooth ", Text(destination), " from ", Text(source));
    }
    void StretchBltMirror(Image*, const Rect& destination, const Rect& source, const Rect&, const Color& drawn, int,
                          bool) override {
        Note(drawn, "stretch mirror ", Text(destination), " from ", Text(source));
    }
    void BltMatrix(Image*, float x, float y, const Matrix3& matrix, const Rect&, const Color& drawn, int,
                   const Rect& source, bool) override {
        Note(drawn, "matrix ", x, ",", y, " moves ", matrix.m02, ",", matrix.m12, " from ", Text(source));
    }
};

struct Sprite : Image {
    Sprite() { mWidth = 16, mHeight = 12; }
};

// Ten pixels a character, a pixel closer after another "i".
struct PlainFont : Font {
    std::vector<std::string> written;

    PlainFont() { mAscent = 15, mHeight = 20, mLineSpacingOffset = 3; }
    using Font::DrawString;
    using Font::StringWidth;
    int StringWidth(const std::wstring& text) override { return int(text.size()) * 10; }
    void DrawString(Graphics& graphics, int x, int y, const std::wstring& text, const Color&, const Rect&) override {
        std::ostringstream note;
        note << std::string(text.begin(), text.end()) << " " << x << "," << y << " " << std::hex
             << graphics.GetColor().ToInt();
        if (!text.empty()) written.push_back(note.str());
    }
    Font* Duplicate() const override { return new PlainFont(*this); }
};

using Calls = std::vector<std::string>;
}

TEST(Graphics, AsksThePictureForWhatIsSeen) {
    Sprite sprite;
    const double turn = 0.5;
    struct {
        std::function<void(Graphics&)> draw;
        Calls calls;
    } cases[] = {
        {[](Graphics& g) { g.FillRect(-5, 70, 20, 20); }, {"fill 0,70 15x10"}},
        {[](Graphics& g) { g.SetColor(Color(1, 2, 3, 0)), g.SetDrawMode(DrawAdditive), g.FillRect(0, 0, 9, 9); }, {}},
        {[](Graphics& g) { g.DrawRect(0, 0, 10, 5); },
         {"fill 0,0 11x1", "fill 0,5 11x1", "fill 0,1 1x4", "fill 10,1 1x4"}},
        {[](Graphics& g) { g.DrawRect(95, 0, 10, 5); }, {"fill 95,0 5x1", "fill 95,5 5x1", "fill 95,1 1x4"}},
        {[](Graphics& g) { g.Translate(-10, 0), g.DrawLine(0, 0, 30, 30); }, {"line 0,10 20,30"}},
        {[](Graphics& g) { g.DrawLine(50, 90, 50, 10); }, {"line 50,10 50,79"}},
        {[](Graphics& g) { g.DrawLine(0, 90, 99, 85); }, {}},
        {[&](Graphics& g) { g.Translate(-3, -2), g.DrawImage(&sprite, 0, 0); }, {"blt0 0,0 from 3,2 13x10"}},
        {[&](Graphics& g) { g.DrawImage(&sprite, 0, 0, Rect(10, 0, 7, 5)); }, {}},
        {[&](Graphics& g) { g.DrawImage(&sprite, 5, 5, Rect(-2, 0, 7, 5)); }, {"blt0 5,5 from -2,0 7x5"}},
        {[&](Graphics& g) { g.mScaleX = 2, g.DrawImage(&sprite, 10, 0); }, {"stretch 20,0 32x12 from 0,0 16x12"}},
        {[&](Graphics& g) { g.DrawImageMirror(&sprite, 90, 0); }, {"mirror 90,0 from 6,0 10x12"}},
        {[&](Graphics& g) { g.SetFastStretch(false), g.DrawImageStretched(&sprite, 1, 2, 3, 4); },
         {"smooth 1,2 3x4 from 0,0 16x12"}},
        {[&](Graphics& g) { g.DrawImageRect(&sprite, Rect(0, 0, 20, 20), Rect(8, 0, 8, 12)); },
         {"stretch 0,0 20x20 from 8,0 8x12"}},
        {[&](Graphics& g) { g.DrawImageRotated(&sprite, 1, 2, turn); }, {"turn 1,2 by 0.5 about 8,6 from 0,0 16x12"}},
        {[&](Graphics& g) {
             Rect part(4, 0, 8, 8);
             g.DrawImageRotated(&sprite, 0, 0, turn, 4, 4, &part);
         },
         {"turn 0,0 by 0.5 about 4,4 from 4,0 8x8"}},
        {[&](Graphics& g) { g.DrawImageMatrix(&sprite, Matrix3(), Rect(8, 0, 8, 12), 50, 50); },
         {"matrix 50,50 moves 0,0 from 8,0 8x12"}},
    };
    for (size_t i = 0; i < std::size(cases); ++i) {
        Recorder screen;
        Graphics graphics(&screen);
        cases[i].draw(graphics);
        EXPECT_EQ(screen.calls, cases[i].calls) << i;
    }
}

TEST(Graphics, FindsTheSimplestDrawingForATransform) {
    Sprite sprite;
    struct {
        std::function<void(Transform2D&)> build;
        std::string whole, exact;
    } cases[] = {
        {[](Transform2D& t) { t.Translate(3.25f, 0); }, "blt0 45,44 from 0,0 16x12", "bltF 45.75,44.5 from 0,0 16x12"},
        {[](Transform2D& t) { t.RotateRad(0.5f); }, "turn 42,44 by 0.5 about 8,6 from 0,0 16x12",
         "turn 42.5,44.5 by 0.5 about 8,6 from 0,0 16x12"},
        {[](Transform2D& t) { t.Scale(2, 1); }, "stretch 34,44 32x12 from 0,0 16x12",
         "stretch 34,44 32x12 from 0,0 16x12"},
        {[](Transform2D& t) { t.Scale(-1, 1); }, "mirror 42,44 from 0,0 16x12", "mirror 42,44 from 0,0 16x12"},
        {[](Transform2D& t) { t.Scale(-1, 2); }, "stretch mirror 42,38 16x24 from 0,0 16x12",
         "stretch mirror 42,38 16x24 from 0,0 16x12"},
        {[](Transform2D& t) { t.Scale(2, -2); }, "matrix 50,50 moves 0,0 from 0,0 16x12",
         "matrix 50,50 moves 0,0 from 0,0 16x12"},
    };
    for (const auto& test : cases) {
        Recorder screen;
        Graphics graphics(&screen);
        Transform2D transform;
        test.build(transform);
        graphics.DrawImageTransform(&sprite, transform, 50, 50);
        graphics.DrawImageTransformF(&sprite, transform, 50, 50);
        EXPECT_EQ(screen.calls, (Calls{test.whole, test.exact}));
    }
}

TEST(Graphics, DrawsBoxesAndCels) {
    Sprite sprite;  // thirds of 5, 6 and 5 by 4, 4 and 4
    Recorder screen;
    Graphics graphics(&screen);
    graphics.DrawImageBox(Rect(10, 10, 20, 9), &sprite);
    EXPECT_EQ(screen.calls, (Calls{"blt0 10,10 from 0,0 5x4", "blt0 15,10 from 5,0 6x4", "blt0 21,10 from 5,0 4x4",
                                   "blt0 25,10 from 11,0 5x4", "blt0 10,14 from 0,4 5x1", "blt0 15,14 from 5,4 6x1",
                                   "blt0 21,14 from 5,4 4x1", "blt0 25,14 from 11,4 5x1", "blt0 10,15 from 0,8 5x4",
                                   "blt0 15,15 from 5,8 6x4", "blt0 21,15 from 5,8 4x4", "blt0 25,15 from 11,8 5x4"}));
    screen.calls.clear();
    sprite.mCelCols = 4, sprite.mCelRows = 2;
    graphics.DrawImageCel(&sprite, 0, 0, 5);
    graphics.DrawImageCel(&sprite, Rect(0, 0, 8, 8), 3, 0);
    EXPECT_EQ(screen.calls, (Calls{"blt0 0,0 from 4,6 4x6", "stretch 0,0 8x8 from 12,0 4x6"}));
    graphics.DrawImageCel(&sprite, 0, 0, 8);
    graphics.DrawImageCel(&sprite, 0, 0, -1);
    sprite.mCelCols = 0;
    graphics.DrawImageCel(&sprite, 0, 0, 0);
    EXPECT_EQ(screen.calls.size(), 2u);
}

TEST(Graphics, SavesItsState) {
    Recorder screen;
    Sprite sprite;
    Graphics graphics(&screen);
    graphics.SetColor(Color(1, 2, 3));
    graphics.PushState();
    graphics.Translate(5, 5);
    graphics.ClipRect(0, 0, 10, 10);
    graphics.SetColor(Color(9, 9, 9));
    graphics.SetColorizeImages(true);
    graphics.DrawImage(&sprite, 0, 0);
    EXPECT_EQ(screen.color, Color(9, 9, 9));
    graphics.PopState();
    graphics.PopState();
    graphics.DrawImage(&sprite, 0, 0);
    EXPECT_EQ(screen.calls, (Calls{"blt0 5,5 from 0,0 10x10", "blt0 0,0 from 0,0 16x12"}));
    EXPECT_EQ(screen.color, Color::White);
    EXPECT_EQ(graphics.GetColor(), Color(1, 2, 3));
    Graphics().DrawImage(&sprite, 0, 0);  // onto nothing
}

TEST(Graphics, WritesColoredText) {
    Recorder screen;
    struct {
        std::string text;
        int justification;
        int width;
        Calls written;
    } cases[] = {
        {"a^FF0000^b", -1, 20, {"a 0,0 80ffffff", "b 10,0 80ff0000"}},
        {"a^FF0000^b^oldclr^c", 0, 30, {"a 10,0 80ffffff", "b 20,0 80ff0000", "c 30,0 80ffffff"}},
        {"a^^b", 1, 30, {"a^b 20,0 80ffffff"}},
        {"^0g0a1F^a^other!^b", -1, 20, {"a 0,0 80000a1f", "b 10,0 80000000"}},
        {"ab^FF00", -1, 20, {"ab 0,0 80ffffff"}},
    };
    for (const auto& test : cases) {
        Graphics graphics(&screen);
        PlainFont font;
        graphics.SetFont(&font);
        graphics.SetColor(Color(255, 255, 255, 128));
        EXPECT_EQ(graphics.WriteString(test.text, 0, 0, 50, test.justification), test.width) << test.text;
        EXPECT_EQ(font.written, test.written);
    }
    Graphics fontless(&screen);
    EXPECT_EQ(fontless.WriteString("a", 0, 0), 0);
    EXPECT_EQ(fontless.GetWordWrappedHeight(10, "a"), 0);
}

TEST(Graphics, WrapsText) {
    Recorder screen;
    const int line = 23;  // the first baseline lies at 15
    struct {
        std::string text;
        Calls written;
        int lines, widest;
    } cases[] = {
        {"aaa bb c", {"aaa 0,15 ff000000", "bb c 0,38 ff000000"}, 2, 40},
        {"aaaa   bb", {"aaaa  0,15 ff000000", "bb 0,38 ff000000"}, 2, 50},
        {"abcdefghijk", {"abcde 0,15 ff000000", "fghij 0,38 ff000000", "k 0,61 ff000000"}, 3, 50},
        {"a\n b\n", {"a 0,15 ff000000", " b 0,38 ff000000"}, 3, 20},
        {"^FF0000^aaaa bb^^", {"aaaa 0,15 ffff0000", "bb^ 0,38 ffff0000"}, 2, 40},
        {"aaaaa ^FF00", {"aaaaa 0,15 ff000000"}, 2, 50},
        {"aaaaa  \nbb", {"aaaaa 0,15 ff000000", "bb 0,38 ff000000"}, 2, 50},
        {"aaaaa \n\nbb", {"aaaaa 0,15 ff000000", "bb 0,61 ff000000"}, 3, 50},
    };
    for (const auto& test : cases) {
        Graphics graphics(&screen);
        PlainFont font;
        graphics.SetFont(&font);
        int widest = 0;
        const int height = graphics.WriteWordWrapped(Rect(0, 0, 50, 0), test.text, -1, -1, &widest);
        EXPECT_EQ(font.written, test.written) << test.text;
        EXPECT_EQ(height, 20 + (test.lines - 1) * line) << test.text;
        EXPECT_EQ(widest, test.widest) << test.text;
        EXPECT_EQ(graphics.GetColor(), Color::Black);
        // Text wraps the same in a box that just fits.
        EXPECT_EQ(graphics.GetWordWrappedHeight(widest, test.text), height);
    }
    Graphics graphics(&screen);
    PlainFont font;
    graphics.SetFont(&font);
    int last = 20;
    graphics.WriteWordWrapped(Rect(0, 0, 50, 0), "ab cd", -1, -1, nullptr, -1, &last);
    EXPECT_EQ(font.written, (Calls{"ab 20,15 ff000000", "cd 0,38 ff000000"}));
    EXPECT_EQ(last, 20);
    graphics.WriteWordWrapped(Rect(0, 0, 5, 0), "ab");
    EXPECT_EQ(font.written.size(), 4u);
    // Lines above the clip are not drawn, but their colours hold.
    font.written.clear();
    graphics.WriteWordWrapped(Rect(0, -40, 20, 0), "^0000FF^aa bb cc");
    EXPECT_EQ(font.written, (Calls{"cc 0,21 ff0000ff"}));
}
