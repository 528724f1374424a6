#include <SDL.h>
#include <gtest/gtest.h>

#include <csignal>
#include <vector>

#include "platform/display/Presenter.h"
#include "platform/system/Time.h"
#include "platform/window/NativeWindow.h"

using namespace platform;

namespace {

std::vector<Message> received;

class WindowTest : public testing::Test {
protected:
    WindowTest() {
        RegisterWindowClass({"Test", DoubleClicks,
                             [](Window* window, unsigned id, uintptr_t wParam, intptr_t lParam) {
                                 received.push_back({window, id, wParam, lParam});
                                 return DefaultProcedure(window, id, wParam, lParam);
                             },
                             ""});
        window = CreateWindow("Test", "A window", Caption, {100, 50, 640, 480});
        received.clear();
    }
    ~WindowTest() override { DestroyWindow(window); }

    // "id:wParam" of everything that waits.
    static std::string Run() {
        received.clear();
        Message message;
        while (TakeMessage(message)) Dispatch(message);
        std::string text;
        for (const Message& one : received)
            text += (text.empty() ? "" : " ") + std::to_string(one.id) + ":" + std::to_string(one.wParam);
        return text;
    }

    Window* window;
};

TEST_F(WindowTest, FirstShowActivatesOnce) {
    EXPECT_EQ(ActiveWindow(), nullptr);
    ShowWindow(window, Show::Normal);
    EXPECT_EQ(ActiveWindow(), window);
    EXPECT_EQ(Run(), "28:1");
    ShowWindow(window, Show::Normal);
    EXPECT_EQ(Run(), "");
    ShowWindow(window, Show::Hide);
    EXPECT_EQ(Run(), "28:0");
}

TEST_F(WindowTest, DestructionTellsTheProcedureAndDropsWhatWaits) {
    PostMessage({window, WM_CHAR, 'a', 0});
    Window* gone = window;
    DestroyWindow(window);
    ASSERT_EQ(received.size(), 1u);
    EXPECT_EQ(received[0].id, unsigned(WM_DESTROY));
    EXPECT_EQ(Run(), "");
    EXPECT_EQ(Dispatch({gone, WM_CHAR, 'a', 0}), 0);
    EXPECT_EQ(ClientBox(gone).width, 0);
}

TEST_F(WindowTest, OnlyTheNewestMouseMoveWaits) {
    for (int x = 1; x < 5; ++x) PostMessage({window, WM_MOUSEMOVE, 0, x});
    PostMessage({window, WM_LBUTTONDOWN, 0, 4});
    PostMessage({window, WM_MOUSEMOVE, 0, 5});
    EXPECT_EQ(Run(), "512:0 513:0 512:0");
    EXPECT_EQ(received[0].lParam, 4);
}

TEST_F(WindowTest, AtMostOneTimerMessageWaits) {
    TestClock clock;
    StartTimer(window, 100, 10);
    EXPECT_EQ(Run(), "");
    clock.Advance(55);
    EXPECT_EQ(Run(), "275:100");
    clock.Advance(10);
    EXPECT_EQ(Run(), "275:100");
}

TEST_F(WindowTest, PointerFindsTheWindowThatIsShown) {
    SetPointerPosition({110, 60});
    EXPECT_EQ(WindowUnder(PointerPosition()), nullptr);
    ShowWindow(window, Show::Normal);
    Run();
    SetPointerPosition({110, 60});
    EXPECT_EQ(WindowUnder(PointerPosition()), window);
    EXPECT_EQ(Run(), "512:0");
    EXPECT_EQ(received[0].lParam, 10 | 10 << 16);
    EXPECT_EQ(WindowUnder({99, 60}), nullptr);
}

TEST_F(WindowTest, KeysBecomeMessages) {
    struct {
        SDL_Keycode key;
        unsigned modifiers;
        const char* messages;
    } cases[] = {
        {SDLK_a, 0, "256:65"},
        {SDLK_a, KMOD_LCTRL, "256:65 258:1"},
        {SDLK_v, KMOD_RCTRL, "256:86 258:22"},
        {SDLK_d, KMOD_LCTRL | KMOD_LALT, "256:68"},
        {SDLK_RETURN, 0, "256:13 258:13"},
        {SDLK_RETURN, KMOD_LALT, "260:13"},
        {SDLK_BACKSPACE, 0, "256:8 258:8"},
        {SDLK_ESCAPE, 0, "256:27 258:27"},
        {SDLK_LALT, KMOD_LALT, "260:18"},
        {SDLK_F10, 0, "260:121"},
        {SDLK_F12, 0, "256:123"},
        {SDLK_TAB, KMOD_LCTRL, "256:9 258:9"},
        {SDLK_KP_7, KMOD_NUM, "256:103"},
        {SDLK_KP_7, 0, "256:36"},
        {SDLK_KP_PERIOD, 0, "256:46"},
        {SDLK_DOWN, 0, "256:40"},
    };
    for (const auto& one : cases) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = one.key;
        event.key.keysym.mod = uint16_t(one.modifiers);
        TranslateEvent(window, event);
        EXPECT_EQ(Run(), one.messages) << SDL_GetKeyName(one.key);
    }
}

TEST_F(WindowTest, TypedTextComesInTheNarrowCodePage) {
    SDL_Event event{};
    event.type = SDL_TEXTINPUT;
    SDL_strlcpy(event.text.text, "é€", sizeof event.text.text);
    TranslateEvent(window, event);
    EXPECT_EQ(Run(), "258:233 258:128");
}

TEST_F(WindowTest, MouseButtonsAndWheel) {
    auto press = [this](uint8_t button, uint8_t clicks) {
        SDL_Event event{};
        event.type = SDL_MOUSEBUTTONDOWN;
        event.button.button = button;
        event.button.clicks = clicks;
        event.button.x = -40;
        TranslateEvent(window, event);
        return Run();
    };
    EXPECT_EQ(press(SDL_BUTTON_LEFT, 1), "513:0");
    EXPECT_EQ(int16_t(received[0].lParam & 0xFFFF), -40);
    EXPECT_EQ(press(SDL_BUTTON_RIGHT, 2), "518:0");
    EXPECT_EQ(press(SDL_BUTTON_RIGHT, 3), "516:0");
    EXPECT_EQ(press(SDL_BUTTON_X1, 1), "");
    window->windowClass.style = 0;
    EXPECT_EQ(press(SDL_BUTTON_LEFT, 2), "513:0");
    SDL_Event wheel{};
    wheel.type = SDL_MOUSEWHEEL;
    wheel.wheel.y = -1;
    TranslateEvent(window, wheel);
    Run();
    EXPECT_EQ(int16_t(received[0].wParam >> 16), -120);
}

TEST_F(WindowTest, MinimisingAndRestoringKeepTheirOrder) {
    ShowWindow(window, Show::Normal);
    Run();
    auto tell = [this](uint8_t what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = what;
        TranslateEvent(window, event);
    };
    tell(SDL_WINDOWEVENT_MINIMIZED);
    tell(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_TRUE(IsMinimized(window));
    EXPECT_EQ(Run(), "5:1 28:0");
    tell(SDL_WINDOWEVENT_RESTORED);
    tell(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_EQ(Run(), "28:1 5:0");
}

TEST_F(WindowTest, CloseDestroysByDefault) {
    PostMessage({window, WM_SYSKEYDOWN, 115, 0});
    Run();
    EXPECT_FALSE(IsAlive(window));
}

TEST_F(WindowTest, AClosedTerminalClosesTheGameInOrder) {
    Run();
    const std::string close = "16:0 2:0";
    std::raise(SIGPIPE);
    EXPECT_EQ(Run(), "");
    std::raise(SIGHUP);
    EXPECT_EQ(Run(), close);
}

TEST(DisplayModeTest, OffersTheGamesSizes) {
    for (const auto& [width, height] : {std::pair{640, 480}, {800, 600}, {1024, 768}}) {
        DisplayMode mode;
        int number = 0;
        auto isWanted = [&] { return mode.width == width && mode.height == height && mode.bits == 32; };
        while (GetDisplayMode(number, mode) && !isWanted()) ++number;
        EXPECT_TRUE(isWanted()) << width;
    }
}

}
