#include <algorithm>

#include "framework/app/LumoAppBase.h"
#include "framework/app/ScreenSaverMode.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/demo/DemoControls.h"
#include "framework/display/images/DDImage.h"
#include "platform/window/Boxes.h"
#include "platform/window/Keys.h"

// What must happen at once when a message arrives. All else waits in the queue for the main loop.
namespace Lumo {

using namespace platform;

namespace {

bool IsKeyDown(unsigned id) { return id == WM_KEYDOWN || id == WM_SYSKEYDOWN; }
bool IsKeyUp(unsigned id) { return id == WM_KEYUP || id == WM_SYSKEYUP; }

bool IsDeferred(unsigned id) {
    switch (id) {
    case WM_ACTIVATEAPP:
    case WM_MOVE:
    case WM_SIZE:
    case WM_CLOSE:
    case WM_SYSCOLORCHANGE:
    case WM_DISPLAYCHANGE:
    case WM_CHAR:
    case WM_TIMER: return true;
    }
    return IsKeyDown(id) || IsKeyUp(id) || (id >= WM_MOUSEMOVE && id <= WM_MOUSEWHEEL);
}

}

void LumoAppBase::MakeWindow() {
    if (Window* old = hwnd) {
        hwnd = nullptr;
        SetUserData(old, nullptr);
        DestroyWindow(old);
        // Its state says nothing about the next window, which may well lie at the same address.
        std::erase_if(deferredMessages, [](const Message& one) {
            return one.id == WM_MOVE || one.id == WM_SIZE || one.id == WM_ACTIVATEAPP;
        });
        widgetManager->SetScreenImage(nullptr);
    }
    windowedNow = windowed || playingDemo;
    unsigned style = FullScreen;
    Box client{0, 0, width, height};
    if (windowedNow) {
        style = Caption | MinimizeBox | (allowMaximize ? unsigned(MaximizeBox) : 0);
        const Box work = WorkArea(), outer = OuterBox(style, client);
        // Inside the work area, a little off its edges.
        auto place = [](int64_t wanted, int start, int size, int length) {
            wanted = std::max<int64_t>(wanted, start + 4);
            return int(wanted + length >= start + size - 4 ? start + size - 4 - length : wanted);
        };
        const bool stored = preferredX != -1;
        const int x =
            stored ? place(preferredX, work.x, work.width, outer.width) : work.x + (work.width - outer.width) / 2;
        const int y = stored ? place(preferredY, work.y, work.height, outer.height)
                             : work.y + int((work.height - outer.height) * 0.382);
        client.x = x - outer.x;
        client.y = y - outer.y;
    }
    Window* window = CreateWindow("MainWindow", title, style, client);
    if (!window) {
        Popup("The window cannot be opened.");
        DoExit(1);
    }
    InitDirectDraw(window);
}

intptr_t LumoAppBase::WindowProc(Window* window, unsigned id, uintptr_t wParam, intptr_t lParam) {
    auto* app = static_cast<LumoAppBase*>(UserData(window));
    intptr_t result = 0;
    const bool isSaver = gLumoAppBase && gLumoAppBase->isScreenSaver;  // a window in the making has no data yet
    if (isSaver && gLumoAppBase->screenSaverMode->ScreenSaverWindowProc({window, id, wParam, lParam})) return 0;
    if (id == WM_DESTROY) OutputDebugF("DESTROYED HWND: %d\r\n", int(intptr_t(window)));
    if (app && app->OverrideWindowProc(window, id, wParam, lParam, result)) return result;
    if (id == WM_ERASEBKGND) return 1;
    return app ? app->HandleMessage({window, id, wParam, lParam}) : DefaultProcedure(window, id, wParam, lParam);
}

bool LumoAppBase::OverrideWindowProc(Window*, unsigned, uintptr_t, intptr_t, intptr_t& result) {
    result = 0;
    return false;
}

intptr_t LumoAppBase::HandleMessage(const Message& message) {
    const auto& [window, id, wParam, lParam] = message;
    const auto handleByDefault = [&] { return DefaultProcedure(window, id, wParam, lParam); };
    switch (id) {
    case WM_ENABLE: disabled = wParam == 0; return handleByDefault();
    case WM_PAINT:
        if (!initialized || hidden) return handleByDefault();
        if (running) Redraw();
        return 0;
    case WM_QUERYOPEN: return AppCanRestore() ? handleByDefault() : 0;
    case WM_ENDSESSION: Shutdown(); return handleByDefault();
    case WM_SETCURSOR:
        if (!hidden) EnforceCursor();
        return 1;
    case WM_NCLBUTTONDOWN: {
        const intptr_t result = handleByDefault();
        ClearUpdateBacklog();
        return result;
    }
    case WM_SYSCHAR: return IsAltKeyUsed(int(wParam)) ? 0 : handleByDefault();
    case WM_SYSCOMMAND: return IsSystemCommandAllowed(wParam) ? handleByDefault() : 0;
    }
    if (id == notifyGameMessage && window == hwnd) {
        HandleNotifyGameMessage(wParam, lParam);
        return 0;
    }
    if (id == WM_ACTIVATEAPP && window == hwnd && !playingDemo) active = wParam != 0;
    if (!IsDeferred(id)) return handleByDefault();
    // The default answer to a close message would destroy the window under the running game.
    if (popupActive) return id == WM_CLOSE ? 0 : handleByDefault();
    return DeferMessage(message);
}

bool LumoAppBase::IsSystemCommandAllowed(uintptr_t command) const {
    switch (command & 0xFFF0) {
    case SC_MONITORPOWER: return loaded && allowMonitorPowersave;
    case SC_SCREENSAVE: return loaded && windowedNow;
    }
    return true;
}

intptr_t LumoAppBase::DeferMessage(const Message& message) {
    const auto& [window, id, wParam, lParam] = message;
    if (IsKeyDown(id) || IsKeyUp(id)) {
        if (wParam == KeyControl) ctrlDown = IsKeyDown(id);
        if (wParam == KeyAlt) altDown = IsKeyDown(id);
        if (IsKeyDown(id) && DebugKeyDownAsync(int(wParam), ctrlDown, altDown)) return 0;
    }
    if (playingDemo && id == WM_CHAR) demoControls->KeyChar(char(wParam));
    if (playingDemo && IsKeyDown(id)) DebugKeyDown(int(wParam));
    if (IsNews(message)) deferredMessages.push_back(message);
    if (id == WM_SIZE) sizeMinimized = wParam == SIZE_MINIMIZED;
    if (id == WM_CLOSE) CloseRequestAsync();
    if (id == WM_CLOSE || (id == WM_SYSKEYDOWN && wParam != KeyF4)) return 0;
    return DefaultProcedure(window, id, wParam, lParam);
}

bool LumoAppBase::IsNews(const Message& message) const {
    auto isDisplayNews = [](const Message& one) { return one.id == WM_SYSCOLORCHANGE || one.id == WM_DISPLAYCHANGE; };
    if (deferredMessages.empty()) return true;
    const unsigned newest = deferredMessages.back().id;
    if (newest == WM_CLOSE || (newest == WM_TIMER && message.id == WM_TIMER)) return false;
    return !isDisplayNews(message) || std::none_of(deferredMessages.begin(), deferredMessages.end(), isDisplayNews);
}

bool LumoAppBase::IsAltKeyUsed(int key) { return key == KeyReturn || key == 'r' || key == 'R'; }

void LumoAppBase::HandleNotifyGameMessage(uintptr_t wParam, intptr_t) {
    if (wParam != 0) return;
    if (IsMinimized(hwnd)) ShowWindow(hwnd, Show::Restore);
    ToForeground(hwnd);
}

std::string LumoAppBase::GetClipboard() {
    std::string text = playingDemo ? "" : ClipboardText();
    SyncString(text);
    return text;
}

void LumoAppBase::CopyToClipboard(const std::string& text) {
    if (!playingDemo) SetClipboardText(text);
}

}
