#pragma once
#include <cstdint>

#include "platform/window/Window.h"

namespace Lumo {

class LumoAppBase;

// Ends a program that runs as a screen saver as soon as somebody is back. A password is the desktop's business.
class ScreenSaverMode {
public:
    explicit ScreenSaverMode(const LumoAppBase& app) : app(app) {}

    bool ScreenSaverWindowProc(const platform::Message& message);  // true: the message goes no further

private:
    bool HasMovedEnough(const platform::Place& place);
    void End(const platform::Message& cause, bool mayBeTheMonitor);

    const LumoAppBase& app;
    bool created = false;
    bool closing = false;
    int mouseMoves = 0;
    platform::Place lastMouse;
    uint32_t monitorPowerTime = 0;
};

}
