// The application in real windows, on a display of the test's own, with real keys and clicks.
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <thread>

#include "platform/window/Boxes.h"
#include "tests/app/TestApp.h"

namespace {

// A command that ends with this object, or with the test program.
class Background {
public:
    explicit Background(const std::string& command) : id(fork()) {
        if (id != 0) return;
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        execl("/bin/sh", "sh", "-c", ("exec " + command + " >/dev/null 2>&1").c_str(), nullptr);
        _exit(1);
    }
    ~Background() {
        kill(id, SIGTERM);
        waitpid(id, nullptr, 0);
    }

private:
    pid_t id;
};

// A program connects to its display only once, so all tests share this one.
void StartDesktop() {
    static const TempFolder folder;  // the desktop writes to it as long as it runs
    const auto waitFor = [](const char* file) {
        for (int i = 0; i < 3000 && !folder.Read(file).ends_with('\n'); ++i) platform::Sleep(10);
        return folder.Read(file);
    };
    static Background server("Xvfb -screen 0 1024x768x24 -noreset -displayfd 9 9>number");
    setenv("DISPLAY", (":" + std::to_string(std::stoi(waitFor("number")))).c_str(), 1);
    setenv("SDL_VIDEODRIVER", "x11", 1);
    setenv("XDG_CACHE_HOME", folder.path.c_str(), 1);
    static Background windowManager("openbox --startup 'sh -c \"echo >" + folder.path.string() + "/ready\"'");
    waitFor("ready");
}

// The box called "Notice". The shell waits for it before any action begins.
const std::string box =
    "$(timeout 20 sh -c 'until xdotool getactivewindow getwindowname | grep -q Notice; do sleep 0.1; done';"
    "xdotool getactivewindow)";

struct SwitchingApp : TestApp {
    using TestApp::SwitchScreenMode;
    void SwitchScreenMode(bool toWindow) override {
        ++switches;
        LumoAppBase::SwitchScreenMode(toWindow);
    }
    int switches = 0;
};

class DesktopTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        alarm(120);  // a box that nobody answers would wait for ever
        StartDesktop();
    }

    DesktopTest() {
        app.windowed = true;
        app.Init();
        app.PreStart();
        while (!app.loaded) app.UpdateApp();
        Do("sleep 0.5");
    }
    ~DesktopTest() override { app.PostLoop(); }

    // The application runs while xdotool acts, and a little longer.
    void Do(const std::string& actions, const std::function<void()>& first = nullptr) {
        std::atomic<bool> done{false};
        std::thread hands([&] {
            EXPECT_EQ(std::system(("xdotool " + actions + " sleep 0.5 >/dev/null").c_str()), 0);
            done = true;
        });
        if (first) first();
        while (!done) app.UpdateAppStep(nullptr);
        hands.join();
    }

    // The desktop's number for the window.
    std::string FindWindow() {
        std::system("xdotool search --name LumoApp >window");
        return folder.Read("window");
    }

    TempFolder folder;
    SwitchingApp app;
};

}

TEST_F(DesktopTest, AltEnterSwitchesOnceHoweverLongItIsHeld) {
    Do("keydown alt keydown Return sleep 2.5 keyup Return keyup alt");
    EXPECT_EQ(app.switches, 1);
    Do("keydown alt key Return sleep 1.5 key Return sleep 1.5 keyup alt");
    EXPECT_EQ(app.switches, 3) << "a short press ends while there is no window to hear it";
}

TEST_F(DesktopTest, InputUnderABoxIsNotReplayed) {
    TestWidget widget;
    widget.Resize(0, 0, app.width, app.height);
    app.widgetManager->AddWidget(&widget);
    const platform::Box client = platform::ClientBox(app.hwnd);
    const std::string click =
        "mousemove " + std::to_string(client.x + 20) + " " + std::to_string(client.y + 20) + " click 1 ";
    Do(click + "sleep 0.6 click 1 windowactivate --sync " + box + " key Return", [&] { app.MsgBox("Text", "Notice"); });
    EXPECT_EQ(widget.heard, "");
    Do(click);
    EXPECT_EQ(widget.heard, "down1 up1 ");
    app.widgetManager->RemoveWidget(&widget);
}

TEST_F(DesktopTest, AskedToEndUnderABoxItEndsInOrder) {
    Do("windowactivate " + box + " exec --terminator . kill " + std::to_string(getpid()) + " .",
       [&] { EXPECT_EQ(app.MsgBox("Text", "Notice", platform::BoxYesNo), platform::AnswerNo); });
    // On a busy machine xdotool has gone before the box answers.
    const uint32_t answered = platform::Milliseconds();
    while (!app.shutdown && platform::Milliseconds() - answered < 30000) app.UpdateAppStep(nullptr);
    EXPECT_TRUE(app.shutdown);
}

TEST_F(DesktopTest, ASecondStartBringsTheGameBackAndNeverWaits) {
    const auto startAgainOnceHidden = [this] {
        while (!platform::IsMinimized(app.hwnd)) app.UpdateAppStep(nullptr);
        app.HandleNotifyGameMessage(0, 0);
    };
    const std::string seeGame = "search --sync --onlyvisible --name LumoApp";
    Do("search --name LumoApp windowminimize");
    startAgainOnceHidden();
    Do(seeGame);
    Do("set_num_desktops 2 set_desktop 1");
    startAgainOnceHidden();  // whether the game follows to here is the desktop's affair
    Do("set_desktop 0 " + seeGame);
}

TEST_F(DesktopTest, APictureWithoutBarsFillsTheScreen) {
    app.width = 600;
    app.wideScreenMode = false;
    app.SwitchScreenMode(false);
    app.Redraw();
    Do("mousemove 1022 384");
    EXPECT_EQ(platform::PointerPosition().x, 598);
}

TEST_F(DesktopTest, APointerAtRestIsFoundInTheNewPicture) {
    Do("mousemove 900 600");
    app.width = 600;  // the picture gets bars, so it is wider than the game
    app.SwitchScreenMode(false);
    app.Redraw();
    Do("sleep 0.5");
    const platform::Place atRest = platform::PointerPosition();
    Do("mousemove 901 600");
    EXPECT_NEAR(atRest.x, platform::PointerPosition().x, 1);
    EXPECT_NEAR(atRest.y, platform::PointerPosition().y, 1);
}

TEST_F(DesktopTest, FullScreenKeepsItsWindowWhenThePictureComes) {
    app.SwitchScreenMode(false);
    const std::string window = FindWindow();
    EXPECT_NE(window, "");
    Do("sleep 0.5");
    EXPECT_EQ(FindWindow(), window);
}

TEST_F(DesktopTest, AWindowMinimisedBeforeItsFirstPictureComesBack) {
    app.SwitchScreenMode(false);
    EXPECT_EQ(std::system("xdotool search --name LumoApp windowminimize sleep 0.5"), 0);
    app.Redraw();
    Do("sleep 0.5");
    Do("search --name LumoApp windowactivate search --sync --onlyvisible --name LumoApp");
}
