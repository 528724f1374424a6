#pragma once
#include <gtest/gtest.h>

#include <cstdlib>
#include <string>
#include <vector>

#include "framework/app/LumoAppBase.h"
#include "framework/ui/Widget.h"
#include "platform/system/Time.h"
#include "tests/TempFolder.h"

// Music that records the calls it gets.
struct TestMusic : Lumo::MusicInterface {
    void SetVolume(double newVolume) override { volume = newVolume; }
    void StopAllMusic() override { ++stops; }
    double volume = -1;
    int stops = 0;
};

// An application without sound that records its events. All its files are below the current folder.
class TestApp : public Lumo::LumoAppBase {
public:
    TestApp() {
        setenv("XDG_DATA_HOME", std::filesystem::current_path().c_str(), 1);
        noSoundNeeded = true;
        cmdLineParsed = true;
        colorDepth = 32;
        companyName = "Company";
        productName = "TestApp";
    }
    bool ChangeDirHook(const std::string&) override { return true; }
    std::unique_ptr<Lumo::MusicInterface> CreateMusicInterface(platform::Window*) override {
        auto made = std::make_unique<TestMusic>();
        music = made.get();
        return made;
    }
    void ShutdownHook() override { events += "shutdown "; }
    void LoadingThreadCompleted() override { events += "loaded "; }
    void GotFocus() override { events += "focus "; }
    void LostFocus() override { events += "nofocus "; }
    void ButtonPressed(int id) override { events += "press" + std::to_string(id) + " "; }
    void ButtonReleased(int id) override { events += "release" + std::to_string(id) + " "; }
    void ScreenModeUnavailable() override { events += "unavailable "; }
    using LumoAppBase::SwitchScreenMode;
    void SwitchScreenMode(bool toWindow) override { events += toWindow ? "window " : "fullscreen "; }

    std::string TakeEvents() { return std::exchange(events, ""); }

    TestMusic* music = nullptr;
    std::string events;
};

// A widget that records its input.
struct TestWidget : Lumo::Widget {
    using Widget::MouseDown;
    using Widget::MouseUp;
    void MouseDown(int, int, int clickCode) override { heard += "down" + std::to_string(clickCode) + " "; }
    void MouseUp(int, int, int clickCode) override { heard += "up" + std::to_string(clickCode) + " "; }
    void KeyDown(int key) override { heard += "key" + std::to_string(key) + " "; }
    void KeyChar(char character) override { heard += std::string("char") + character + " "; }
    std::string heard;
};

// The application between PreStart and PostLoop, on a clock that moves only when the program sleeps.
class AppTest : public testing::Test {
protected:
    AppTest() {
        app.Init();
        app.PreStart();
        while (!app.loaded) app.UpdateApp();
        Settle();
        app.TakeEvents();
    }
    ~AppTest() override { app.PostLoop(); }

    // Applies all waiting messages.
    void Settle() {
        app.updateState = 0;
        while (app.updateState == 0) app.UpdateAppStep(nullptr);
    }
    void Tell(unsigned id, uintptr_t wParam = 0, intptr_t lParam = 0) {
        platform::PostMessage({app.hwnd, id, wParam, lParam});
    }
    // Returns how many updates ran.
    int Run(uint32_t milliseconds) {
        const int before = app.updateCount;
        const uint32_t start = platform::Milliseconds();
        while (platform::Milliseconds() - start < milliseconds) app.UpdateAppStep(nullptr);
        return app.updateCount - before;
    }

    TempFolder folder;
    platform::TestClock clock;
    TestApp app;
};
