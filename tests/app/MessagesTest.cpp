#include <thread>

#include "TestApp.h"

#include "platform/system/Threads.h"
#include "platform/window/Boxes.h"

// These tests post messages; what real windows make of keys and clicks is tested in tests/desktop.
namespace {

using namespace platform;

class MessagesTest : public AppTest {
protected:
    MessagesTest() {
        widget.Resize(0, 0, app.width, app.height);
        app.widgetManager->AddWidget(&widget);
        app.widgetManager->SetFocus(&widget);
    }
    ~MessagesTest() override { app.widgetManager->RemoveWidget(&widget); }

    // Returns how many messages wait once this one has been dispatched.
    size_t Queue(unsigned id, uintptr_t wParam = 0) {
        Dispatch({app.hwnd, id, wParam, 0});
        return app.deferredMessages.size();
    }

    TestWidget widget;
};

TEST_F(MessagesTest, QueueHoldsNothingTwiceAndNothingAfterClose) {
    EXPECT_EQ(Queue(WM_TIMER), 1u);
    EXPECT_EQ(Queue(WM_TIMER), 1u);
    EXPECT_EQ(Queue(WM_DISPLAYCHANGE), 2u);
    EXPECT_EQ(Queue(WM_CHAR, 'a'), 3u);
    EXPECT_EQ(Queue(WM_SYSCOLORCHANGE), 3u);
    EXPECT_EQ(Queue(WM_TIMER), 4u);
    EXPECT_EQ(Queue(WM_CLOSE), 5u);
    EXPECT_EQ(Queue(WM_CHAR, 'b'), 5u);
    EXPECT_EQ(Queue(WM_CLOSE), 5u);
    Settle();
    EXPECT_TRUE(app.shutdown);
    EXPECT_TRUE(app.manualShutdown);
    EXPECT_EQ(widget.heard, "chara ");
}

TEST_F(MessagesTest, NothingReachesTheGameUnderABox) {
    app.windowedNow = false;
    AnswerBoxes([this](const std::string&, const std::string&, unsigned) {
        EXPECT_TRUE(app.popupActive);
        EXPECT_EQ(Queue(WM_CHAR, 'a') + Queue(WM_LBUTTONDOWN) + Queue(WM_CLOSE), 0u);
        return AnswerNo;
    });
    EXPECT_EQ(app.MsgBox("Text", "Caption", BoxYesNo), AnswerNo);
    AnswerBoxes(nullptr);
    EXPECT_FALSE(app.popupActive);
    EXPECT_NE(app.hwnd, nullptr);
    app.windowedNow = true;
}

// The main thread may be waiting for the thread that wants to show a box.
TEST_F(MessagesTest, BoxesOfOtherThreadsAreShownByTheMainThread) {
    std::string shown;
    AnswerBoxes([&](const std::string& text, const std::string&, unsigned) {
        EXPECT_TRUE(IsMainThread());
        shown += text;
        return AnswerOk;
    });
    std::thread([this] { app.Popup("Broken font"); }).join();
    EXPECT_EQ(shown, "");
    Run(20);
    EXPECT_EQ(shown, "Broken font");
    AnswerBoxes(nullptr);
}

TEST_F(MessagesTest, MouseButtonsBecomeClickCodes) {
    for (unsigned id : {WM_LBUTTONDOWN, WM_LBUTTONUP, WM_LBUTTONDBLCLK, WM_LBUTTONUP, WM_RBUTTONDOWN, WM_RBUTTONUP,
                        WM_RBUTTONDBLCLK, WM_RBUTTONUP, WM_MBUTTONDOWN, WM_MBUTTONUP}) {
        Tell(id, 0, 100 | 100 << 16);
    }
    Settle();
    EXPECT_EQ(widget.heard, "down1 up1 down2 up1 down-1 up-1 down-2 up-1 down3 up3 ");
    EXPECT_TRUE(app.mouseIn);
}

TEST_F(MessagesTest, TimerNoticesThatThePointerIsGone) {
    SetPointerPosition({-500, -500});
    Tell(WM_MOUSEMOVE, 0, 100 | 100 << 16);
    Settle();
    clock.Advance(20);
    Settle();
    EXPECT_FALSE(app.mouseIn);
    EXPECT_EQ(app.widgetManager->over, nullptr);
}

TEST_F(MessagesTest, AltEnterSwitchesOnceAPress) {
    auto press = [this] { Tell(WM_SYSKEYDOWN, 13); };
    press();
    press();
    Settle();
    EXPECT_EQ(app.TakeEvents(), "fullscreen ");
    Tell(WM_SYSKEYUP, 13);
    press();
    Settle();
    EXPECT_EQ(app.TakeEvents(), "fullscreen ");
    Tell(WM_SYSKEYUP, 13);
    app.windowedUnavailable = true;
    press();
    Settle();
    EXPECT_EQ(app.TakeEvents(), "unavailable ");
    EXPECT_EQ(widget.heard, "");
}

TEST_F(MessagesTest, AltF4ClosesAndOtherAltKeysAreQuiet) {
    EXPECT_EQ(Dispatch({app.hwnd, WM_SYSKEYDOWN, 'X', 0}), 0);
    Settle();
    EXPECT_FALSE(app.shutdown);
    Tell(WM_SYSKEYDOWN, 115);
    Settle();
    EXPECT_TRUE(app.shutdown);
    EXPECT_NE(app.hwnd, nullptr);
}

TEST_F(MessagesTest, MinimisingMutesAndRestoringBringsTheSoundBack) {
    app.SetMusicVolume(0.25);
    EXPECT_EQ(app.muteCount, 0);
    Tell(WM_SIZE, SIZE_MINIMIZED);
    Tell(WM_ACTIVATEAPP, 0);
    Settle();
    EXPECT_EQ(app.TakeEvents(), "nofocus ");
    EXPECT_TRUE(app.IsMuted());
    EXPECT_EQ(app.music->volume, 0);
    Tell(WM_ACTIVATEAPP, 1);
    Tell(WM_SIZE, SIZE_RESTORED);
    Settle();
    EXPECT_EQ(app.TakeEvents(), "focus ");
    EXPECT_EQ(app.muteCount, 0);
    EXPECT_EQ(app.autoMuteCount, 0);
    EXPECT_EQ(app.music->volume, 0.25);
    Tell(WM_SIZE, SIZE_MAXIMIZED);
    Settle();
    EXPECT_EQ(app.TakeEvents(), "fullscreen ");
}

TEST_F(MessagesTest, PowerCommandsPassOnlyOnceLoaded) {
    for (bool loaded : {false, true}) {
        app.loaded = loaded;
        std::string passed;
        for (uintptr_t command : {SC_MONITORPOWER, SC_SCREENSAVE}) {
            for (bool allowed : {false, true}) {
                app.allowMonitorPowersave = app.windowedNow = allowed;
                passed += app.IsSystemCommandAllowed(command) ? "1" : "0";
            }
        }
        EXPECT_EQ(passed, loaded ? "0101" : "0000");
    }
}

TEST_F(MessagesTest, OnlyTheWishToCloseOutlivesTheWindow) {
    Queue(WM_SIZE, SIZE_MINIMIZED);
    Queue(WM_CLOSE);
    app.MakeWindow();
    ShowWindow(app.hwnd, Show::Normal);
    Settle();
    EXPECT_FALSE(app.minimized);
    EXPECT_TRUE(app.shutdown);
}

TEST_F(MessagesTest, WindowPlaceIsKeptInsideTheWorkArea) {
    const Box work = WorkArea();
    auto placeAt = [this](int x, int y) {
        app.preferredX = x;
        app.preferredY = y;
        app.MakeWindow();
        return NormalPosition(app.hwnd);
    };
    EXPECT_EQ(placeAt(100, 200).x, 100);
    EXPECT_EQ(placeAt(100, 200).y, 200);
    EXPECT_EQ(placeAt(-900, -2000000000).x, work.x + 4);
    EXPECT_EQ(placeAt(-900, -2000000000).y, work.y + 4);
    const Box outer = OuterBox(Caption, ClientBox(app.hwnd));
    EXPECT_EQ(placeAt(2000000000, 2000000000).x, work.x + work.width - 4 - outer.width);
    EXPECT_EQ(placeAt(-1, 7).x, work.x + (work.width - outer.width) / 2);
}

}
