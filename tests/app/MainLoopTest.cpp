#include "TestApp.h"

#include "platform/display/DisplayDevice.h"
#include "platform/system/ResultCodes.h"
#include "platform/system/Threads.h"

namespace {

using namespace platform;

using MainLoopTest = AppTest;

TEST_F(MainLoopTest, RunsAHundredUpdatesASecond) {
    EXPECT_NEAR(Run(5000), 500, 2);
    app.vsyncUpdates = true;
    for (int rate : {60, 75, 100}) {
        app.refreshRate = rate;
        EXPECT_NEAR(Run(5000), 500, 5) << rate;
    }
}

TEST_F(MainLoopTest, SleepsWhileNothingMoves) {
    const int draws = app.drawCount, sleeps = app.sleepCount;
    Run(5000);
    EXPECT_LE(app.drawCount - draws, 6);
    EXPECT_NEAR(app.sleepCount - sleeps, 500, 10);
}

TEST_F(MainLoopTest, DrawsAgainAfterWeeksWithoutAFrame) {
    Run(100);
    clock.Advance(26u * 24 * 60 * 60 * 1000);
    const int draws = app.drawCount;
    Run(3000);
    EXPECT_GE(app.drawCount - draws, 3);
}

TEST_F(MainLoopTest, CatchesUpAtMostAFifthOfASecond) {
    Run(100);
    clock.Advance(5000);
    EXPECT_LE(Run(50), 20 + 6);
    clock.Advance(5000);
    app.noCatchUpTime = 6000;
    EXPECT_LE(Run(50), 8);
    clock.Advance(5000);
    Tell(WM_NCLBUTTONDOWN);  // the window was dragged
    EXPECT_LE(Run(50), 7);
}

TEST_F(MainLoopTest, StandingStillStillAppliesMessages) {
    TestWidget widget;
    app.widgetManager->AddWidget(&widget);
    app.widgetManager->SetFocus(&widget);
    auto expectStandstill = [&] {
        widget.heard.clear();
        Tell(WM_CHAR, 'x');
        EXPECT_EQ(Run(500), 0);
        EXPECT_EQ(widget.heard, "charx ");
    };
    app.paused = true;
    expectStandstill();
    app.paused = false;
    app.updateMultiplier = 0;
    expectStandstill();
    app.updateMultiplier = 0.01;
    EXPECT_GE(Run(2000), 9);
    app.widgetManager->RemoveWidget(&widget);
}

TEST_F(MainLoopTest, LetsTheDesktopsScreenSaverStart) {
    SetScreenSaver({true, false, 60});
    app.lastUserInputTime = Milliseconds();
    Run(57000);
    EXPECT_GT(Run(500), 40);
    Run(3000);
    EXPECT_EQ(Run(5000), 0);
    app.lastUserInputTime = Milliseconds();
    Run(20);
    EXPECT_GT(Run(500), 40);
    SetScreenSaver({});
}

TEST_F(MainLoopTest, ALostDisplayIsMadeAgain) {
    TestWidget widget;
    widget.Resize(0, 0, app.width, app.height);
    app.widgetManager->AddWidget(&widget);
    app.windowed = false;
    app.MakeWindow();
    ShowWindow(app.hwnd, Show::Normal);
    for (const char* call : {"Flip", "CreateSurface"}) FailDisplayCall(call, DDERR_SURFACELOST);
    Run(2000);
    EXPECT_EQ(app.widgetManager->screenImage, nullptr);
    EXPECT_GT(Run(1000), 90);
    for (const char* call : {"Flip", "CreateSurface"}) FailDisplayCall(call, 0);
    Run(2000);
    EXPECT_NE(app.widgetManager->screenImage, nullptr);
    const int draws = app.drawCount;
    widget.MarkDirty();
    Run(100);
    EXPECT_GT(app.drawCount, draws);
    app.widgetManager->RemoveWidget(&widget);
}

struct Mortal : Lumo::Widget {
    explicit Mortal(bool& alive) : alive(alive) { alive = true; }
    ~Mortal() override { alive = false; }
    bool& alive;
};

TEST_F(MainLoopTest, WidgetsOfAnInnerLoopOutliveIt) {
    bool outer = false, inner = false, stillThere = false;
    struct Looping : Lumo::Widget {
        std::function<void()> work;
        void Update() override {
            if (work) std::exchange(work, nullptr)();
        }
    } widget;
    app.widgetManager->AddWidget(&widget);
    widget.work = [&] {
        auto* dead = new Mortal(inner);
        bool killed = false;
        widget.work = [&] {  // runs inside the loop below
            app.SafeDeleteWidget(dead);
            app.SafeDeleteWidget(dead);
            killed = true;
        };
        for (int i = 0; i < 50 || !killed; ++i) app.UpdateAppStep(nullptr);
        stillThere = inner;
    };
    Run(1000);
    EXPECT_TRUE(stillThere);
    EXPECT_FALSE(inner);
    app.SafeDeleteWidget(new Mortal(outer));
    Run(50);
    EXPECT_FALSE(outer);
    app.widgetManager->RemoveWidget(&widget);
}

struct AppThreadTest : testing::Test {
    TempFolder folder;
};

TEST_F(AppThreadTest, ShutdownFromAnotherThreadHappensOnceOnTheMainThread) {
    TestApp app;
    app.Init();
    std::atomic<bool> asked{false};
    StartThread("Asker", [&] {
        Sleep(50);
        app.Shutdown();
        asked = true;
    });
    app.Start();
    while (!asked) Sleep(1);
    app.Shutdown();
    EXPECT_TRUE(app.shutdown);
    EXPECT_EQ(app.events.find("shutdown"), app.events.rfind("shutdown"));
    EXPECT_EQ(app.music->stops, 1);
}

TEST_F(AppThreadTest, LoadsWithoutAThreadWhenNoneCanStart) {
    RefuseThreads(true);
    TestApp app;
    app.Init();
    app.PreStart();
    while (!app.loaded) app.UpdateApp();
    RefuseThreads(false);
    EXPECT_NE(app.events.find("loaded"), std::string::npos);
}

}
