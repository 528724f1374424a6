#include "TestApp.h"

#include "framework/display/images/DDImage.h"
#include "platform/display/DisplayDevice.h"
#include "platform/system/ResultCodes.h"
#include "tests/TempFolder.h"

namespace {

using namespace platform;
using Lumo::DDInterface;

struct ModeApp : TestApp {
    using TestApp::SwitchScreenMode;
    void SwitchScreenMode(bool toWindow) override {
        TestApp::SwitchScreenMode(toWindow);
        LumoAppBase::SwitchScreenMode(toWindow);
    }
};

class ScreenModeTest : public testing::Test {
protected:
    ScreenModeTest() {
        app.Init();
        app.TakeEvents();
    }
    ~ScreenModeTest() override {
        for (const char* operation : {"SetDisplayMode", "CreateSurface", "Blt"}) FailDisplayCall(operation, 0);
        SetScreenFormat({});
    }

    TempFolder folder;
    TestClock clock;
    ModeApp app;
};

TEST_F(ScreenModeTest, FallsBackToAWindow) {
    FailDisplayCall("SetDisplayMode", DDERR_UNSUPPORTED);
    app.SwitchScreenMode(false, false, false);
    EXPECT_EQ(app.TakeEvents(), "window ");
    EXPECT_TRUE(app.windowedNow && app.fullScreenUnavailable && app.ddInterface->Redraw());
}

TEST_F(ScreenModeTest, FallsBackToFullScreen) {
    SetScreenFormat({24, 0xFF0000, 0xFF00, 0xFF});
    app.SwitchScreenMode(true, false, true);
    EXPECT_EQ(app.TakeEvents(), "fullscreen ");
    EXPECT_TRUE(!app.windowedNow && app.windowedUnavailable && app.ddInterface->Redraw());

    EXPECT_EXIT(
        {
            FailDisplayCall("SetDisplayMode", DDERR_UNSUPPORTED);
            app.SwitchScreenMode();
        },
        testing::ExitedWithCode(1), "Please set your desktop color depth to 32 bit\\.");
}

TEST_F(ScreenModeTest, EndsWhenNothingCanBeShown) {
    EXPECT_EXIT(
        {
            FailDisplayCall("CreateSurface", DDERR_GENERIC);
            app.SwitchScreenMode();
        },
        testing::ExitedWithCode(1), "DirectDraw: RESULT_SURFACE_FAIL CreateSurface Windowed DrawSurface: ");
}

TEST_F(AppTest, ANewWindowKeepsTheFocus) {
    for (bool toWindow : {false, true}) {
        app.SwitchScreenMode(toWindow, app.Is3DAccelerated(), false);
        Settle();
        EXPECT_EQ(app.TakeEvents(), "") << toWindow;
        EXPECT_TRUE(app.hasFocus);
    }
    platform::ShowWindow(app.hwnd, platform::Show::Hide);
    Settle();
    EXPECT_EQ(app.TakeEvents(), "nofocus ");
}

TEST_F(ScreenModeTest, PicturesOutliveALostDisplay) {
    const uint32_t pixels[] = {0xFF102030, 0x00000000};
    auto picture = Lumo::MakeRef<Lumo::DDImage>(app.ddInterface.get());
    picture->SetBits(pixels, 2, 1);
    picture->GenerateDDSurface();
    picture->PurgeBits();
    const int before = app.ddInterface->mInitCount;
    FailDisplayCall("Blt", DDERR_SURFACELOST);
    app.Redraw();
    FailDisplayCall("Blt", 0);
    app.DrawDirtyStuff();
    EXPECT_GT(app.ddInterface->mInitCount, before);
    EXPECT_TRUE(app.ddInterface->Redraw());
    ASSERT_NE(picture->mSurface, nullptr);
    EXPECT_EQ(picture->GetBits()[0], 0xFF102030);
    EXPECT_EQ(picture->GetBits()[1], 0u);
}

}
