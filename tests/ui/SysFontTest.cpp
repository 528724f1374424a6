#include "UiTest.h"
#include "framework/display/images/DDImage.h"
#include "framework/ui/fonts/SysFont.h"

using namespace Lumo;

class SysFontTest : public UiTest {
protected:
    // Where an H, written at (20, 50), has coloured the picture.
    Rect Inked(Font& text, Image* destination, const std::function<uint32_t(int, int)>& pixel, uint32_t ink) {
        Graphics graphics(destination);
        graphics.SetColor(Color(0, 0, 255));
        graphics.FillRect(0, 0, app.width, app.height);
        graphics.SetFont(&text);
        graphics.SetColor(Color(255, 0, 0));
        graphics.DrawString(std::string("H"), 20, 50);
        int left = app.width, top = app.height, right = 0, bottom = 0;
        for (int y = 0; y < app.height; ++y)
            for (int x = 0; x < app.width; ++x) {
                if (pixel(x, y) != ink) continue;
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = std::max(bottom, y + 1);
            }
        return {left, top, right - left, bottom - top};
    }
    Rect InkedInMemory(Font& text, uint32_t ink) {
        return Inked(
            text, screen.Get(), [this](int x, int y) { return Pixel(x, y); }, ink);
    }
};

constexpr uint32_t bright = 0xFF0000, black = 0;

TEST_F(SysFontTest, StandsOnTheBaseline) {
    SysFont text("Arial Unicode MS", 24);
    const Rect inMemory = InkedInMemory(text, bright);
    EXPECT_EQ(inMemory.y + inMemory.height, 50);
    EXPECT_GE(inMemory.x, 20);
    EXPECT_GT(inMemory.height, 18);
    EXPECT_LT(inMemory.height, text.GetAscent());

    // On a surface it is the system that writes, one pixel lower.
    app.ddInterface = std::make_unique<DDInterface>(&app);
    ASSERT_EQ(app.ddInterface->Init(nullptr, true), DDInterface::RESULT_OK);
    DDImage* surface = app.ddInterface->GetScreenImage();
    Rect onSurface = Inked(
        text, surface, [&](int x, int y) { return surface->GetBits()[y * app.width + x] & 0xFFFFFF; }, bright);
    EXPECT_EQ(onSurface, Rect(inMemory.x, inMemory.y + 1, inMemory.width, inMemory.height));
}

TEST_F(SysFontTest, ShadowAndSimulatedBoldAreNotCopied) {
    SysFont text("Arial Unicode MS", 24);
    const Rect plain = InkedInMemory(text, bright);
    text.mSimulateBold = text.mDrawShadow = true;
    Rect ink = InkedInMemory(text, bright), shadow = InkedInMemory(text, black);
    EXPECT_EQ(ink, Rect(plain.x, plain.y, plain.width + 1, plain.height));
    EXPECT_EQ(shadow.x + shadow.width, ink.x + ink.width + 1);
    EXPECT_EQ(shadow.y + shadow.height, ink.y + ink.height + 1);
    Ref<Font> copy = text.Duplicate();
    EXPECT_EQ(InkedInMemory(*copy, bright), plain);
    EXPECT_EQ(InkedInMemory(*copy, black).height, -app.height);
}

TEST_F(SysFontTest, MeasuresEveryFaceAndSize) {
    SysFont listing("Courier New", 10);  // where that is missing, another monospaced face
    EXPECT_EQ(listing.StringWidth(L"iiii"), listing.StringWidth(L"WWWW"));
    SysFont small("no such face", 10), large("no such face", 20), bold("no such face", 20, true);
    const std::wstring text = L"Quillan";
    EXPECT_GT(small.StringWidth(text), 20);
    EXPECT_NEAR(large.StringWidth(text), 2 * small.StringWidth(text), 10);
    EXPECT_GT(bold.StringWidth(text), large.StringWidth(text));
    EXPECT_EQ(small.StringWidth(L"i\n" + text + L"\ni"), small.StringWidth(text));
    EXPECT_EQ(small.StringWidth(L""), 0);
    EXPECT_EQ(small.CharWidthKern('A', 'V'), small.CharWidth('A'));
}
