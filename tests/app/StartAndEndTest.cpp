#include "TestApp.h"

#include "framework/app/files/SettingsStore.h"
#include "framework/display/accelerated/D3DTester.h"
#include "platform/system/Instance.h"
#include "platform/system/Modules.h"
#include "platform/window/Boxes.h"

namespace {

using namespace platform;

struct StartTest : testing::Test {
    TempFolder folder;
};

TEST_F(StartTest, WithoutTheDisplayLibraryItSaysSoAndEnds) {
    EXPECT_EXIT(
        {
            ReplacedSymbol missing("ddraw.dll");
            TestApp app;
            app.Init();
        },
        testing::ExitedWithCode(0), "You need DirectX: This application requires DirectX to run\\.");
}

TEST_F(StartTest, TheSecondCopyEndsAndRaisesTheFirst) {
    struct Raised : TestApp {
        void HandleNotifyGameMessage(uintptr_t wParam, intptr_t) override {
            events += "raise" + std::to_string(wParam) + " ";
        }
    } first;
    first.Init();
    first.TakeEvents();
    EXPECT_EXIT(
        {
            TestApp second;
            second.Init();
        },
        testing::ExitedWithCode(0), "");
    Message message;
    while (TakeMessage(message)) Dispatch(message);
    EXPECT_EQ(first.TakeEvents(), "raise0 ");
}

TEST_F(StartTest, SettingsOutliveTheRun) {
    for (int run = 0; run < 2; ++run) {
        TestApp app;
        app.registryKey = "Test";
        app.Init();
        if (run == 0) {
            app.SetMusicVolume(0.25);
            app.preferredX = 321;
        } else {
            EXPECT_EQ(app.GetMusicVolume(), 0.25);
            EXPECT_EQ(app.preferredX, 321);
        }
    }
}

TEST_F(StartTest, WhoSwitched3DOnIsAskedWhetherToKeepIt) {
    for (bool keep : {false, true}) {
        std::string asked;
        AnswerBoxes([&](const std::string&, const std::string& caption, unsigned) {
            asked += caption + "?";
            return keep ? AnswerYes : AnswerNo;
        });
        {
            TestApp app;
            app.captionPrefix = "Game";
            app.Init();
            app.ddInterface->mD3DTester.reset();
            app.is3DChanged = app.ddInterface->mIs3D = true;
        }
        AnswerBoxes(nullptr);
        EXPECT_EQ(asked, "Game Hardware Acceleration Confirmation?");
        EXPECT_EQ(ReadSetting("Is3D"), keep ? Setting(1) : Setting(std::string()));
    }
}

TEST_F(StartTest, ADesktopTooSmallForTheWindowForcesFullScreen) {
    TestApp app;
    app.height = WorkArea().height;
    app.Init();
    EXPECT_FALSE(app.windowed);
    EXPECT_TRUE(app.windowedUnavailable);
}

TEST_F(StartTest, ShutdownBeforeInitLeavesNothingToDo) {
    TestApp app;
    app.Shutdown();
    app.Init();
    app.Start();
    EXPECT_EQ(app.hwnd, nullptr);
    EXPECT_EQ(app.TakeEvents(), "shutdown ");
}

}

TEST(SecondCopy, SaysWhyItEnds) {
    TempFolder folder;
    const platform::Instance first("Company/TestApp", "TestAppMutex");
    const auto start = [] {
        TestApp app;
        app.onlyAllowOneCopy = true;
        app.Init();
    };
    EXPECT_EXIT(start(), testing::ExitedWithCode(0), "TestApp is already running");
}
