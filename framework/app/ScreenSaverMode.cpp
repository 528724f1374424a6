#include "framework/app/ScreenSaverMode.h"

#include "framework/app/LumoAppBase.h"
#include "platform/system/Time.h"

namespace Lumo {

using namespace platform;

bool ScreenSaverMode::ScreenSaverWindowProc(const Message& message) {
    if (closing) return false;
    switch (message.id) {
    case WM_CREATE:
        if (!std::exchange(created, true)) lastMouse = PointerPosition();
        break;
    case WM_SYSCOMMAND: {
        const uintptr_t command = message.wParam & 0xFFF0;
        if (command == SC_MONITORPOWER) monitorPowerTime = Milliseconds();
        return command == SC_NEXTWINDOW || command == SC_PREVWINDOW || command == SC_CLOSE || command == SC_SCREENSAVE;
    }
    case WM_MOUSEMOVE:
        if (!HasMovedEnough({int16_t(message.lParam), int16_t(message.lParam >> 16)})) return true;
        End(message, true);
        break;
    case WM_ACTIVATE:
    case WM_ACTIVATEAPP:
    case WM_NCACTIVATE:
        if (message.wParam == 0) End(message, true);
        break;
    case WM_CLOSE: End(message, true); break;
    case WM_LBUTTONDOWN:
    case WM_RBUTTONDOWN:
    case WM_MBUTTONDOWN:
    case WM_KEYDOWN:
    case WM_SYSKEYDOWN: End(message, false); break;
    }
    return false;
}

// A knock against the table must not end the screen saver.
bool ScreenSaverMode::HasMovedEnough(const Place& place) {
    constexpr int cEnough = 4;
    if (place.x != lastMouse.x || place.y != lastMouse.y) ++mouseMoves;
    lastMouse = place;
    return mouseMoves >= cEnough;
}

// A monitor that is switched on or off causes some messages by itself.
void ScreenSaverMode::End(const Message& cause, bool mayBeTheMonitor) {
    if (cause.window != app.hwnd || (mayBeTheMonitor && Milliseconds() - monitorPowerTime < 1000)) return;
    closing = true;
    PostMessage({cause.window, WM_CLOSE, 0, 0});
}

}
