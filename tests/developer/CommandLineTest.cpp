#include <gmock/gmock.h>

#include "framework/app/basics/Helpers.h"
#include "platform/system/Process.h"
#include "tests/app/TestApp.h"

using namespace platform;

namespace {

struct NotingApp : TestApp {
    void HandleCmdLineParam(const std::string& name, const std::string& value) override {
        events += name + "|" + value + ";";
    }
};

struct ScreenSaverTest : AppTest {
    ScreenSaverTest() { app.ParseCmdLineParams("-screensaver"); }
    bool EndsAfter(unsigned id, uintptr_t wParam = 0, intptr_t lParam = 0) {
        Tell(id, wParam, lParam);
        Run(30);
        return app.shutdown;
    }
    void Run(int steps) {
        while (steps-- > 0) app.UpdateAppStep(nullptr);
    }
};

}

TEST(CommandLineTest, SplitsNamesAndValues) {
    TempFolder folder;
    const std::pair<const char*, const char*> cases[] = {{"  -a   -b=1 ", "-a|;-b|1;"},
                                                         {"-file=\"my own\"-c", "-file|my own;-c|;"},
                                                         {"\"-file=a b\" -x=1=2", "-file|a b;-x|12;"}};
    for (const auto& [text, expected] : cases) {
        NotingApp app;
        app.ParseCmdLineParams(text);
        EXPECT_EQ(app.events, expected);
    }
}

TEST(CommandLineTest, InitReadsTheProgramsOwnUnlessThatIsDone) {
    TempFolder folder;
    NotingApp app;
    app.cmdLineParsed = false;
    app.Init();
    EXPECT_TRUE(app.cmdLineParsed);
    EXPECT_EQ(size_t(std::ranges::count(app.events, ';')), Arguments().size() - 1);
    EXPECT_EQ(app.demoFileName, GetAppDataFolder() + "lumoapp.dmo");
}

TEST(CommandLineTest, NumbersDemosInTheDataFolder) {
    TempFolder folder;
    TestApp app;
    SetAppDataFolder("data/");
    for (const char* name : {"data/lumoapp3.dmo", "data/lumoapp7.dmo", "data/lumoapp.dmo", "lumoapp9.dmo"})
        folder.Write(name, "x");
    app.ParseCmdLineParams("-playnum=2");
    EXPECT_EQ(app.demoFileName, "data/lumoapp6.dmo");
    EXPECT_TRUE(app.playingDemo);
    app.ParseCmdLineParams("-recnum");
    EXPECT_EQ(folder.Read("data/lumoapp3.dmo"), "x");
    app.ParseCmdLineParams("-recnum=2 -changedir=elsewhere");
    EXPECT_EQ(app.demoFileName, "data/lumoapp8.dmo");
    EXPECT_EQ(folder.Read("data/lumoapp3.dmo"), "");
    EXPECT_TRUE(app.recordingDemo && !app.playingDemo);
    EXPECT_EQ(app.changeDir, "elsewhere");
    EXPECT_EXIT(app.ParseCmdLineParams("-Play"), testing::ExitedWithCode(0), "Invalid command line parameter: -Play");
}

TEST_F(ScreenSaverTest, EndsWithTheFourthMove) {
    for (intptr_t place : {1, 2, 2, 3}) EXPECT_FALSE(EndsAfter(WM_MOUSEMOVE, 0, place));
    EXPECT_FALSE(EndsAfter(WM_SYSCOMMAND, SC_CLOSE));
    EXPECT_TRUE(EndsAfter(WM_MOUSEMOVE, 0, 4));
}

TEST_F(ScreenSaverTest, TakesOnlyKeysAndButtonsFromAWakingMonitor) {
    EXPECT_FALSE(EndsAfter(WM_SYSCOMMAND, SC_MONITORPOWER));
    for (intptr_t place = 1; place < 6; ++place) EXPECT_FALSE(EndsAfter(WM_MOUSEMOVE, 0, place));
    EXPECT_FALSE(EndsAfter(WM_ACTIVATEAPP, 0));
    EXPECT_TRUE(EndsAfter(WM_KEYDOWN, 'A'));
}
