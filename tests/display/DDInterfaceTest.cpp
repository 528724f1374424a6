#include <gmock/gmock.h>

#include <thread>

#include "framework/display/Graphics.h"
#include "platform/system/ResultCodes.h"
#include "tests/TempFolder.h"
#include "tests/display/DisplayTest.h"
#include "tests/display/Renderer.h"

using namespace Lumo;
using testing::NiceMock;

namespace {

class DDInterfaceTest : public DisplayTest {
protected:
    // The screen as it should look: the frame in its place, with the cursor's picture about a point.
    void ExpectScreen(Image* cursor, int x, int y) {
        const Rect& shown = Display().mPresentationRect;
        auto expected = MakeRef<DDImage>(&Display());
        expected->Create(64, 48);
        expected->SetImageMode(false, false);
        Graphics graphics(expected.Get());
        DrawFrame(graphics);
        if (cursor) graphics.DrawImage(cursor, x - shown.x - cursor->GetWidth() / 2, y - cursor->GetHeight() / 2);
        platform::Surface& surface = *expected->GetSurface();
        for (int row = 0; row < 48; ++row)
            for (int column = 0; column < Display().mDisplayWidth; ++column) {
                const int inFrame = column - shown.x;
                const uint32_t wanted = inFrame >= 0 && inFrame < 64 ? At(surface, inFrame, row) : 0;
                ASSERT_EQ(At(*Display().mPrimarySurface, column, row), wanted)
                    << "pixel " << column << ", " << row << ", cursor " << x << ", " << y;
            }
    }
    static void DrawFrame(Graphics& graphics) {
        for (int i = 0; i < 48; ++i) {
            graphics.SetColor(Color(5 * i, 100, 255 - 5 * i));
            graphics.FillRect(i, i, 64 - i, 48 - i);
        }
    }
};

TEST_F(DDInterfaceTest, ReportsWhatCannotBeMade) {
    const struct {
        const char* operation;
        bool windowed;
        int code;
        const char* text;
    } cases[] = {
        {"Create", true, DDInterface::RESULT_DD_CREATE_FAIL, "DirectDrawCreateEx"},
        {"CreatePrimary", true, DDInterface::RESULT_SURFACE_FAIL, "CreateSurface Windowed Primary"},
        {"CreateSurface", true, DDInterface::RESULT_SURFACE_FAIL, "CreateSurface Windowed DrawSurface"},
        {"ClipToWindow", true, DDInterface::RESULT_FAIL, "CreateClipper Windowed"},
        {"SetCooperativeLevel", false, DDInterface::RESULT_EXCLUSIVE_FAIL, "SetCooperativeLevel FullScreen"},
        {"SetDisplayMode", false, DDInterface::RESULT_DISPCHANGE_FAIL, "SetDisplayMode FullScreen"},
        {"GetBackBuffer", false, DDInterface::RESULT_SURFACE_FAIL, "GetAttachedSurface"},
    };
    for (const auto& one : cases) {
        platform::FailDisplayCall(one.operation, platform::DDERR_GENERIC);
        EXPECT_EQ(Display().Init(nullptr, one.windowed), one.code) << one.operation;
        EXPECT_THAT(Display().mErrorText, testing::StartsWith(std::string(one.text) + ": "));
        EXPECT_FALSE(Display().Redraw());
        Display().SetCursorPos(5, 5);
        platform::FailDisplayCall(one.operation, 0);
    }
    platform::SetScreenFormat({24, 0xFF0000, 0xFF00, 0xFF});
    EXPECT_EQ(Display().Init(nullptr, true), DDInterface::RESULT_INVALID_COLORDEPTH);
    Open();
}

TEST_F(DDInterfaceTest, PlacesThePictureOnAWideDesktop) {
    app.width = 1024;
    app.height = 768;
    EXPECT_EQ(Display().Init(nullptr, false), 0);
    EXPECT_EQ(Display().mPresentationRect, Rect(0, 0, 1024, 768)) << "without 3D the mode has the game's own size";

    auto renderer = std::make_unique<NiceMock<Renderer>>();
    ON_CALL(*renderer, InitFromDDInterface).WillByDefault(testing::Return(true));
    Display().mD3DInterface = std::move(renderer);
    Display().mIs3D = true;
    EXPECT_EQ(Display().Init(nullptr, false), 0);
    EXPECT_EQ(Display().mPresentationRect, Rect(240, 0, 1440, 1080));
    EXPECT_EQ(Display().mPrimarySurface->Width(), 1920);

    app.wideScreenStretch = true;
    EXPECT_EQ(Display().Init(nullptr, false), 0);
    EXPECT_EQ(Display().mPresentationRect, Rect(0, 0, 1920, 1080));
    EXPECT_EQ(Display().mWidth, 1365);

    EXPECT_FALSE(DDInterface::IsAspectMismatch(Ratio(5, 4), Ratio(4, 3)));
    EXPECT_TRUE(DDInterface::IsAspectMismatch(Ratio(16, 9), Ratio(4, 3)));
}

TEST_F(DDInterfaceTest, GivesUp3DThatFails) {
    const TempFolder folder;  // the failure is noted in the settings
    Display().mIs3D = true;
    platform::FailDisplayCall("CreateTriangleDevice", platform::DDERR_GENERIC);
    EXPECT_EQ(Display().Init(nullptr, true), DDInterface::RESULT_3D_FAIL);
    platform::FailDisplayCall("CreateTriangleDevice", 0);
    gD3DLastError.clear();

    auto renderer = std::make_unique<NiceMock<Renderer>>();
    ON_CALL(*renderer, InitFromDDInterface).WillByDefault(testing::Return(true));
    Display().mD3DInterface = std::move(renderer);
    Open();
    EXPECT_TRUE(Display().Redraw());
    gD3DLastError = "SetTexture: lost";
    EXPECT_FALSE(Display().Redraw());
    EXPECT_FALSE(Display().mIs3D);
    gD3DLastError.clear();
}

TEST_F(DDInterfaceTest, MovesTheCursorWithoutTrails) {
    std::vector<uint32_t> pixels;
    for (int i = 0; i < 100; ++i) pixels.push_back(i % 10 == i / 10 ? 0 : uint32_t(i * 2 + 50) << 24 | 0x40FF20);
    auto cursor = Picture(10, 10, pixels);
    app.cursorAreaSize = 12;
    app.ddInterface = std::make_unique<DDInterface>(&app);
    const struct {
        bool windowed, wide, flips;
    } cases[] = {{true, false, true}, {true, true, true}, {false, false, true}, {false, false, false}};
    app.windowAspect = Ratio(16, 9);
    for (const auto& one : cases) {
        app.keepWindowAspect = one.wide;
        app.fullScreenFlip = one.flips;
        ASSERT_EQ(Display().Init(nullptr, one.windowed), 0);
        EXPECT_EQ(Display().mDisplayWidth, one.wide ? 85 : 64);
        Graphics graphics(&Screen());
        DrawFrame(graphics);
        EXPECT_TRUE(Display().SetCursorImage(cursor.Get()));
        EXPECT_FALSE(Display().SetCursorImage(cursor.Get()));
        Display().SetCursorPos(20, 20);
        Display().Redraw();
        ExpectScreen(cursor.Get(), 20, 20);
        const Rect corner(0, 0, 5, 5);
        const Point places[] = {{23, 18}, {24, 18}, {12, 18}, {40, 30}, {62, 46},
                                {70, 60}, {63, 47}, {0, 0},   {-30, 9}, {9, 9}};
        for (const Point& place : places) {
            Display().SetCursorPos(place.x, place.y);
            ExpectScreen(cursor.Get(), place.x, place.y);
            if (place.x % 2) Display().Redraw();
            ExpectScreen(cursor.Get(), place.x, place.y);
        }
        Display().mCursorX = 30;  // as the cursor thread leaves a place for the next frame
        if (one.flips) {
            Display().Redraw(&corner);
            ExpectScreen(cursor.Get(), 30, 9);
        }
        Display().SetCursorImage(nullptr);
        Display().Redraw();
        ExpectScreen(nullptr, 0, 0);
    }
}

using DDInterfaceThreadTest = DDInterfaceTest;

TEST_F(DDInterfaceThreadTest, CursorMovesWhileFramesAreShown) {
    Open();
    auto cursor = Picture(4, 4, std::vector<uint32_t>(16, 0xFFFFFFFF));
    Display().SetCursorImage(cursor.Get());
    std::thread mover([this] {
        for (int i = 0; i < 2000; ++i) Display().SetCursorPos(i % 64, i % 48);
    });
    Graphics graphics(&Screen());
    for (int i = 0; i < 200; ++i) {
        DrawFrame(graphics);
        EXPECT_TRUE(Display().Redraw());
    }
    mover.join();
    Display().SetCursorPos(30, 30);
    Display().Redraw();
    ExpectScreen(cursor.Get(), 30, 30);
}

}
