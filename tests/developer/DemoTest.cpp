#include <gmock/gmock.h>

#include "framework/app/basics/Helpers.h"
#include "framework/app/demo/DemoControls.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/app/demo/DemoRecorder.h"
#include "framework/app/developer/Overlays.h"
#include "framework/app/files/SettingsStore.h"
#include "platform/forms/Form.h"
#include "platform/window/Boxes.h"
#include "platform/window/Keys.h"
#include "tests/app/TestApp.h"

using namespace platform;
using Lumo::DemoCommand;
using testing::HasSubstr;

namespace {

// Notes what reaches it and in which update, with values that a replay can only take from the recording.
struct Diary : Lumo::Widget {
    explicit Diary(TestApp& app) : app(app) {}
    using Widget::MouseDown;
    using Widget::MouseUp;
    void MouseDown(int x, int y, int code) override {
        Note(StrFormat("down %d,%d %d %d", x, y, code, Rand(1000) + CRand()));
    }
    void MouseUp(int x, int y, int code) override { Note(StrFormat("up %d,%d %d", x, y, code)); }
    void MouseWheel(int delta) override { Note(StrFormat("wheel %d", delta)); }
    void KeyDown(int key) override { Note(StrFormat("key %d %d", key, app.RegistryWriteInteger("Key", key))); }
    void KeyUp(int key) override { Note(StrFormat("released %d", key)); }
    void KeyChar(char character) override { Note(character + app.GetClipboard()); }
    void Update() override {
        if (app.updateCount % 40 == 0)
            Note("pasted " + app.GetClipboard() + (app.loaded ? " loaded" : "") + (app.hasFocus ? "" : " away"));
    }
    void Note(const std::string& what) { text += std::to_string(app.updateCount) + " " + what + "\n"; }

    TestApp& app;
    std::string text;
};

// One run of the application, from Init on.
struct Sitting {
    explicit Sitting(const std::string& options) {
        app.autoEnable3D = true;
        app.registryKey = "Test";
        app.ParseCmdLineParams(options + " -demofile=" + std::filesystem::current_path().string() + "/run.dmo");
        app.Init();
        diary.Resize(0, 0, app.width, app.height);
        app.widgetManager->AddWidget(&diary);
        app.widgetManager->SetFocus(&diary);
        app.PreStart();
    }
    ~Sitting() {
        app.widgetManager->RemoveWidget(&diary);
        app.PostLoop();
    }

    void Run(uint32_t milliseconds) {
        for (const uint32_t start = Milliseconds();
             Milliseconds() - start < milliseconds && app.UpdateAppStep(nullptr);) {
        }
    }
    void Tell(unsigned id, uintptr_t wParam = 0, int x = 0, int y = 0) {
        PostMessage({app.hwnd, id, wParam, intptr_t(uint16_t(x) | uint32_t(uint16_t(y)) << 16)});
        Run(50);
    }
    void WaitUntilLoaded() {
        while (!app.loaded) app.UpdateAppStep(nullptr);
    }

    TestApp app;
    Diary diary{app};
};

class DemoTest : public testing::Test {
protected:
    ~DemoTest() override { DriveForms({}); }

    // 200 seconds in which nothing happens, with three markers; the recording stops without an end.
    void WriteLongDemo() {
        Sitting sitting("-record");
        sitting.WaitUntilLoaded();
        sitting.app.demoRecorder->file.demoMarkers = {{"past", 0}, {"first", 5000}, {"second", 13000}};
        sitting.app.updateCount = 20000;
        sitting.app.demoRecorder->RecordEnd();
    }

    TempFolder folder;
    TestClock clock;
};

}

TEST_F(DemoTest, PlaysBackTheSameUpdateForUpdate) {
    std::string recorded;
    int updates = 0;
    {
        Sitting sitting("-record");
        sitting.WaitUntilLoaded();
        SetClipboardText("first");
        sitting.Tell(WM_MOUSEMOVE, 0, 100, 100);
        sitting.Tell(WM_LBUTTONDOWN, 0, 131, 69);
        sitting.Tell(WM_LBUTTONUP, 0, 163, 69);
        sitting.Run(700);
        SetClipboardText("second");
        sitting.Tell(WM_RBUTTONDBLCLK, 0, 639, 479);
        sitting.Tell(WM_RBUTTONUP, 0, 630, 470);
        sitting.Tell(WM_KEYDOWN, KeyQuote);
        sitting.Tell(WM_CHAR, 0xE9);
        sitting.Tell(WM_KEYUP, KeyQuote);
        sitting.Tell(WM_MOUSEWHEEL, uintptr_t(uint16_t(-240)) << 16);
        sitting.Tell(WM_ACTIVATEAPP, 0);
        sitting.Run(500);
        sitting.Tell(WM_ACTIVATEAPP, 1);
        sitting.Run(500);
        sitting.Tell(WM_CLOSE);
        recorded = sitting.diary.text;
        updates = sitting.app.updateCount;
    }
    for (const char* expected :
         {"down 131,69 1", "down 639,479 -2", "key 222 1", "wheel -2", "\xE9second", "first loaded", "away"})
        EXPECT_THAT(recorded, HasSubstr(expected));

    SetClipboardText("something else");
    WriteSetting("Key", 7);
    clock.Advance(12345);
    Sitting sitting("-play");
    sitting.WaitUntilLoaded();
    sitting.Tell(WM_LBUTTONDOWN, 0, 5, 5);
    sitting.app.CopyToClipboard("not this");
    sitting.app.MainLoop();
    EXPECT_EQ(sitting.diary.text, recorded);
    EXPECT_EQ(sitting.app.updateCount, updates);
    EXPECT_TRUE(sitting.app.Is3DAccelerationSupported());
    EXPECT_EQ(ReadSetting("Key"), Setting(7));
    EXPECT_EQ(ClipboardText(), "something else");
}

TEST_F(DemoTest, PacksCommandsTightly) {
    const struct {
        int updates, x, bits;
    } cases[] = {{15, 31, 6 + 12}, {16, 31, 10 + 6 + 12}, {0, 32, 10 + 24}, {31, -31, 20 + 6 + 12}, {3, 0, 6 + 12}};
    for (const auto& [updates, x, bits] : cases) {
        TestApp app;
        app.recordingDemo = true;
        app.updateCount = updates;
        app.demoRecorder->RecordMouse(x, 0);
        EXPECT_EQ(app.demoRecorder->file.demoBuffer.BitsLeft(), bits) << updates << " " << x;
    }
}

TEST_F(DemoTest, KeepsTheMouseInStepAfterADragOutside) {
    TestApp app;
    app.recordingDemo = true;
    for (int x : {200, -40, 10}) app.demoRecorder->RecordMouse(x, 50);
    app.recordingDemo = false;
    app.playingDemo = true;
    app.demoPlayer->file = app.demoRecorder->file;
    app.demoPlayer->ProcessDemo();
    EXPECT_EQ(app.widgetManager->lastMouseX, 10);
}

TEST_F(DemoTest, SurvivesWrongResultsInTheStream) {
    TestApp app;
    Lumo::DemoRecorder& recorder = *app.demoRecorder;
    app.recordingDemo = true;
    recorder.Record(DemoCommand::SettingsWrite, 1);
    std::string text = "recorded";
    app.SyncString(text);
    app.refreshRate = 0;
    recorder.RecordDisplayState();
    recorder.Record(DemoCommand::KeyDown, 'A');
    recorder.Record(DemoCommand::SyncedData);
    recorder.file.demoBuffer.WriteLong(2000000000);
    recorder.Record(DemoCommand::KeyDown, 'B');
    app.recordingDemo = false;
    app.playingDemo = true;
    app.demoPlayer->file = recorder.file;

    app.SyncString(text = "live");
    EXPECT_EQ(text, "recorded");
    app.demoPlayer->TakeDisplayState();
    EXPECT_EQ(app.refreshRate, 60);
    app.SyncString(text = "live");  // the key waits for its turn
    EXPECT_EQ(text, "live");
    app.demoPlayer->ProcessDemo();
    EXPECT_TRUE(app.widgetManager->keyDown['A']);
    EXPECT_FALSE(app.widgetManager->keyDown['B']);
    EXPECT_TRUE(app.demoPlayer->IsOver());
}

TEST_F(DemoTest, PastesLongTextsInOrdinaryPlay) {
    SetClipboardText(std::string(40000, 'a'));
    EXPECT_EQ(TestApp().GetClipboard().size(), 40000u);
}

TEST_F(DemoTest, SaysWhatIsWrongWithAFile) {
    using namespace std::string_literals;
    const std::string head = "\x78\xEF\xBE\x42\2\0\0\0seed\2\0v1"s, tail = "\x09\0\0\0\xFF"s,
                      invalid = "Invalid demo file.";
    const std::string marker = "\1\0m\5\0\0\0"s;
    const std::pair<std::string, std::string> cases[] = {
        {head + "\x0B\0\0\0\1\0\0\0"s + marker + tail, ""},
        {"\x78\xEF\xBE\x42\1\0\0\0seed\2\0v1"s + tail, ""},
        {head + "\x0B\0\0\0\2\0\0\0"s + marker + tail, invalid},
        {head + "\x0B\0\0\0\xFF\xFF\xFF\xFF"s + marker + tail, invalid},
        {head + "\xFF\xFF\xFF\x7F"s + tail, invalid},
        {head + "\4\0\0\0\0\0\0\0"s + tail.substr(0, 4), invalid},
        {head.substr(0, 6), invalid},
        {"", invalid},
        {"\x78\xEF\xBE\x42\2\0\0\0seed\2\0v0"s + tail, "This demo file appears to be for 'v0'"}};
    Lumo::DemoFile file;
    for (const auto& [content, expected] : cases) {
        folder.Write("a.dmo", content);
        std::string error;
        EXPECT_EQ(file.Read("a.dmo", "v1", error), expected.empty());
        EXPECT_EQ(error, expected);
        if (error.empty()) {
            EXPECT_EQ(file.demoEndUpdate, 9);
        }
    }
    EXPECT_EXIT(Sitting("-play"), testing::ExitedWithCode(0), "Demo file not found: .*run.dmo");
}

TEST_F(DemoTest, FastForwardsMutedAndStandsStillAtTheEnd) {
    WriteLongDemo();
    Sitting sitting("-play");
    TestApp& app = sitting.app;
    sitting.WaitUntilLoaded();
    sitting.Tell(WM_CHAR, 'p');
    const int paused = app.updateCount;
    sitting.Tell(WM_CHAR, 'n');
    EXPECT_EQ(app.updateCount, paused + 1);

    app.demoControls->KeyChar('4');
    app.UpdateApp();
    EXPECT_TRUE(app.IsMuted());
    sitting.Tell(WM_KEYDOWN, KeyF3);
    EXPECT_EQ(app.updateCount, 8000);
    EXPECT_FALSE(app.IsMuted());

    sitting.Tell(WM_CHAR, 'p');
    sitting.Tell(WM_CHAR, 'M');
    sitting.Run(2000);
    EXPECT_EQ(app.updateCount, 20000);
    EXPECT_FALSE(app.IsMuted());
    EXPECT_EQ(app.overlays->demoSign.text, "00:00:00");
    sitting.Tell(WM_CLOSE);
    EXPECT_TRUE(app.shutdown);
}

TEST_F(DemoTest, ChangesSpeedAndSound) {
    WriteLongDemo();
    Sitting sitting("-play");
    sitting.WaitUntilLoaded();
    for (char key : {'+', '+', '-', 's'}) sitting.Tell(WM_CHAR, uintptr_t(key));
    const int before = sitting.app.updateCount;
    sitting.Run(1000);
    EXPECT_NEAR(sitting.app.updateCount - before, 150, 5);
    EXPECT_EQ(sitting.app.music->volume, 0);
    sitting.Tell(WM_CHAR, 'S');
    EXPECT_EQ(sitting.app.music->volume, 0.5);
}

TEST_F(DemoTest, JumpsToAMarkerAndToATime) {
    WriteLongDemo();
    Sitting sitting("-play");
    sitting.WaitUntilLoaded();
    sitting.Tell(WM_CHAR, 'P');
    DriveForms([](Form& form) {
        const FormControl& list = form.controls.front();
        EXPECT_EQ(list.Text(), "first (00:02:30)\nsecond (00:01:10)");
        form.Click({30, 300}, 2);  // below the rows
        form.Click({30, list.box.y + list.font.Height() * 3 / 2}, 2);
    });
    sitting.Tell(WM_CHAR, 'L');
    EXPECT_EQ(sitting.app.updateCount, 13000);

    DriveForms([](Form& form) {
        form.Type("1:95");
        form.Press(KeyArrowLeft);
        form.Press(KeyBackspace);
        form.Type("0");
        form.Press(KeyReturn);
    });
    sitting.Tell(WM_CHAR, 'J');
    EXPECT_EQ(sitting.app.updateCount, 20000 - 6600);

    DriveForms([](Form& form) {
        EXPECT_EQ(form.focus->Text(), "1:05");
        form.Type("3");
        EXPECT_EQ(form.focus->Text(), "3");
        form.Click({200, 50});  // "Cancel"
    });
    sitting.Tell(WM_CHAR, 'J');
    EXPECT_EQ(sitting.app.updateCount, 20000 - 6600);
}
