#pragma once
#include <cstdint>
#include <string>

#include "platform/window/Message.h"

// Windows and their messages. Main thread only, except for PointerPosition, ClientBox and PostMessage.
namespace platform {

struct Box {
    int x = 0, y = 0, width = 0, height = 0;
};
struct Place {
    int x = 0, y = 0;
};

using WindowProcedure = intptr_t (*)(Window* window, unsigned id, uintptr_t wParam, intptr_t lParam);

enum ClassStyle : unsigned { DoubleClicks = 8 };

struct WindowClass {
    std::string name;
    unsigned style = DoubleClicks;
    WindowProcedure procedure = nullptr;
    std::string icon;  // a PNG beside the program; none when empty or missing
};
void RegisterWindowClass(const WindowClass& windowClass);
void UnregisterWindowClass(const std::string& name);

enum WindowStyle : unsigned {
    Caption = 1,
    Resizable = 2,
    MinimizeBox = 4,
    MaximizeBox = 8,
    FullScreen = 16,
    Invisible = 32
};

// Both call the window's procedure before they return. `client` is where the drawable part goes.
Window* CreateWindow(const std::string& className, const std::string& title, unsigned style, const Box& client);
void DestroyWindow(Window* window);

void SetUserData(Window* window, void* data);
void* UserData(Window* window);

enum class Show { Hide, Normal, NotActivated, Restore };
void ShowWindow(Window* window, Show how);
void ToForeground(Window* window);
void SetKeyboardFocus(Window* window);
void SetTitle(Window* window, const std::string& title);
void MoveWindow(Window* window, const Box& client);

bool IsMinimized(Window* window);
Place NormalPosition(Window* window);             // top left of the whole window when neither minimised nor maximised
Box ClientBox(Window* window);                    // the drawable part in screen coordinates
Box OuterBox(unsigned style, const Box& client);  // the whole window around a drawable part
Window* ActiveWindow();
Window* WindowUnder(const Place& screen);

void StartTimer(Window* window, unsigned id, unsigned milliseconds);  // at most one of its messages waits
void CaptureMouse(Window* window);
void ReleaseMouse();

// Messages.
bool TakeMessage(Message& message);         // removes the oldest one; never waits
intptr_t Dispatch(const Message& message);  // to the window's procedure
void PostMessage(const Message& message);   // from any thread; without a window, to all; tests drive the game with it
intptr_t DefaultProcedure(Window* window, unsigned id, uintptr_t wParam, intptr_t lParam);
unsigned RegisterMessage(const std::string& name);  // the same number in every process

// The desktop. Without a display it is 1920 by 1080 and windows are kept in memory only.
struct DisplayMode {
    int width = 0, height = 0, bits = 32, refreshRate = 60;
};
void ChooseMonitor(const Place& place);  // the one at `place`; a window that is moved chooses its own
Box WorkArea();                          // of that monitor, like everything below
Box Desktop();
bool GetDisplayMode(int number, DisplayMode& mode);  // false past the last

// The desktop's own screen saver. It counts as switched off until a test says otherwise.
struct ScreenSaver {
    bool enabled = false;
    bool running = false;
    int seconds = 0;  // without input until it starts
};
ScreenSaver GetScreenSaver();
void SetScreenSaver(const ScreenSaver& screenSaver);

// The pointer, safe to read from any thread; in full screen, in pixels of the game's picture.
Place PointerPosition();
void SetPointerPosition(const Place& screen);
uint32_t LastInputTime();

enum class NativeCursor {
    Arrow,
    Beam,
    No,
    Move,
    ResizeNESW,
    ResizeNS,
    ResizeNWSE,
    ResizeWE,
    Wait,
    Hand,
    Dragging,
    None
};
void ShowCursor(NativeCursor cursor);

}
