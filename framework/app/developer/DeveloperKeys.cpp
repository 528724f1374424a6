#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/developer/ImageReports.h"
#include "framework/app/developer/MenuSound.h"
#include "framework/app/developer/ModVal.h"
#include "framework/app/developer/Overlays.h"
#include "framework/app/diagnosis/Profiler.h"
#include "platform/window/Keys.h"

// The keys that Control+Alt+D switches on.
namespace Lumo {

using namespace platform;

namespace {

void ToggleProfiling(LumoAppBase& app) {
    if (IsProfiling()) {
        StopProfiling();
        app.MsgBox(GetProfileReport(), "Perf Results");
    } else {
        StartProfiling();
    }
    app.ClearUpdateBacklog();
}

void Toggle3D(LumoAppBase& app) {
    app.Set3DAcceleration(!app.Is3DAccelerated());
    app.MsgBox(StrFormat("3D-Mode: %s", app.Is3DAccelerated() ? "ON" : "OFF"), "Mode Switch");
}

void ChangePace(LumoAppBase& app, bool control, bool shift) {
    constexpr double cSlowMotion = 0.25;
    if (control) {
        app.updateMultiplier = app.updateMultiplier == cSlowMotion ? 1 : cSlowMotion;
    } else if (shift) {
        app.stepMode = 0;
        app.ClearUpdateBacklog();
    } else {
        app.stepMode = 1;
    }
}

}

bool LumoAppBase::DebugKeyDown(int key) {
    const bool* held = widgetManager->keyDown;
    const bool shift = held[KeyShift];
    switch (key) {
    case 'R':
        // A message box swallows the release of the keys.
        if (held[KeyAlt]) ReparseModValues() ? PlayMenuSound() : widgetManager->ClearKeys();
        return false;
    case KeyF2: ToggleProfiling(*this); return false;
    case KeyF3: shift ? overlays->ShowNextMode() : overlays->Toggle(); return false;
    case KeyF8: shift ? Toggle3D(*this) : ShowVideoStats(*this); return true;
    case KeyF10: ChangePace(*this, held[KeyControl], shift); return true;
    case KeyF11: shift ? DumpImages(*this) : TakeScreenshot(*this); return true;
    }
    return false;
}

}
