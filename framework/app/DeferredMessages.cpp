#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/demo/DemoRecorder.h"
#include "framework/app/developer/MenuSound.h"
#include "platform/system/Time.h"
#include "platform/window/Keys.h"

// The main loop applies the queued messages here, one a step, so that input meets the widgets between two updates.
// Each is recorded right before it takes effect: what it then passes through the demo must follow it there.
namespace Lumo {

using namespace platform;

namespace {

int LowWord(intptr_t value) { return int16_t(value & 0xFFFF); }
int HighWord(intptr_t value) { return int16_t(value >> 16 & 0xFFFF); }
int Notches(uintptr_t wParam) { return int8_t(HighWord(intptr_t(wParam)) / 120); }

}

bool LumoAppBase::ProcessDeferredMessages() {
    if (deferredMessages.empty()) return false;
    const Message message = deferredMessages.front();
    deferredMessages.pop_front();
    if (!playingDemo || message.id == WM_CLOSE) ApplyMessage(message);
    return !deferredMessages.empty();
}

void LumoAppBase::ApplyMessage(const Message& message) {
    const auto& [window, id, wParam, lParam] = message;
    switch (id) {
    case WM_MOVE:
        if (window == hwnd && windowed && !IsMinimized(window)) {
            const Place place = NormalPosition(window);
            preferredX = place.x;
            preferredY = place.y;
        }
        break;
    case WM_SIZE: ApplySize(message); break;
    case WM_ACTIVATEAPP:
        if (window == hwnd && !hidden && !shutdown) ApplyActivation();
        break;
    case WM_SYSCOLORCHANGE:
    case WM_DISPLAYCHANGE:
        widgetManager->SystemColorsChangedAll();
        widgetManager->MarkAllDirty();
        break;
    case WM_KEYDOWN:
    case WM_SYSKEYDOWN: ApplyKeyDown(message); break;
    case WM_KEYUP:
    case WM_SYSKEYUP:
        lastUserInputTime = lastTimerTime;
        altEnterHeld = false;
        demoRecorder->Record(DemoCommand::KeyUp, int(wParam));
        widgetManager->KeyUp(int(wParam));
        break;
    case WM_CHAR:
        lastUserInputTime = lastTimerTime;
        demoRecorder->RecordCharacter(char(wParam));
        widgetManager->KeyChar(char(wParam));
        break;
    case WM_TIMER:
        if (running && !hidden) ApplyTimer(message);
        break;
    case WM_MOUSEWHEEL:
        demoRecorder->Record(DemoCommand::MouseWheel, Notches(wParam));
        widgetManager->MouseWheel(Notches(wParam));
        break;
    case WM_CLOSE:
        demoRecorder->Record(DemoCommand::Close);
        manualShutdown = true;
        Shutdown();
        break;
    default:
        if (!hidden) ApplyMouse(message);
    }
}

void LumoAppBase::ApplySize(const Message& message) {
    const bool nowMinimized = message.wParam == SIZE_MINIMIZED;
    demoRecorder->Record(DemoCommand::Minimized, nowMinimized);
    if (message.window == hwnd && !shutdown && nowMinimized != minimized) {
        minimized = nowMinimized;
        if (muteOnLostFocus) minimized ? Mute(true) : Unmute(true);
        if (!minimized) widgetManager->MarkAllDirty();
    }
    RehupFocus();
    if (message.wParam == SIZE_MAXIMIZED) SwitchScreenMode(false);
}

void LumoAppBase::ApplyActivation() {
    demoRecorder->Record(DemoCommand::Activation, active);
    RehupFocus();
    if (active && !windowedNow) widgetManager->MarkAllDirty();
    if (openingUrl && !active) URLOpenSucceeded(openingUrlText);
}

void LumoAppBase::ApplyKeyDown(const Message& message) {
    const int key = int(message.wParam);
    const bool* held = widgetManager->keyDown;
    lastUserInputTime = lastTimerTime;
    if (message.id == WM_SYSKEYDOWN && key == KeyReturn) {
        if (altEnterHeld) return;
        altEnterHeld = true;
        if (windowedUnavailable || fullScreenUnavailable) ScreenModeUnavailable();
        else SwitchScreenMode(!windowed);
        ClearKeysDown();
        return;
    }
    if (key == 'D' && held[KeyControl] && held[KeyAlt]) {
        PlayMenuSound();
        debugKeysEnabled = !debugKeysEnabled;
    }
    if (debugKeysEnabled && DebugKeyDown(key)) return;
    demoRecorder->Record(DemoCommand::KeyDown, key);
    widgetManager->KeyDown(key);
}

void LumoAppBase::ApplyTimer(const Message& message) {
    const uint32_t now = Milliseconds();
    if (now - lastTimerTime > 500) timerStreakStart = now;
    lastTimerTime = now;
    if (openingUrl) CheckOpenedUrl(now);
    if (!ddInterface) return;
    const Place pointer = PointerPosition();
    const Box client = ClientBox(message.window);
    const Rect& picture = ddInterface->mPresentationRect;
    const int x = pointer.x - client.x, y = pointer.y - client.y;
    const bool in = WindowUnder(pointer) == message.window && picture.Contains(x, y);
    if (in == mouseIn) return;
    if (!in) {
        int mappedX = x, mappedY = y;
        widgetManager->RemapMouse(mappedX, mappedY);
        MoveMouse(mappedX, mappedY);
    }
    SetMouseIn(in);
}

void LumoAppBase::MoveMouse(int x, int y) {
    demoRecorder->RecordMouse(x, y);
    widgetManager->MouseMove(x, y);
}

void LumoAppBase::SetMouseIn(bool in) {
    demoRecorder->Record(in ? DemoCommand::MouseEnters : DemoCommand::MouseLeaves);
    if (!in) widgetManager->MouseExit();
    mouseIn = in;
    EnforceCursor();
}

void LumoAppBase::ApplyMouse(const Message& message) {
    static constexpr struct {
        unsigned id;
        int clickCode;
        bool down;
    } buttons[] = {{WM_LBUTTONDOWN, 1, true},  {WM_LBUTTONDBLCLK, 2, true},  {WM_LBUTTONUP, 1, false},
                   {WM_RBUTTONDOWN, -1, true}, {WM_RBUTTONDBLCLK, -2, true}, {WM_RBUTTONUP, -1, false},
                   {WM_MBUTTONDOWN, 3, true},  {WM_MBUTTONUP, 3, false}};
    int x = LowWord(message.lParam), y = HighWord(message.lParam);
    widgetManager->RemapMouse(x, y);
    lastUserInputTime = lastTimerTime;
    MoveMouse(x, y);
    if (!mouseIn) SetMouseIn(true);
    for (const auto& button : buttons) {
        if (button.id != message.id) continue;
        demoRecorder->RecordButton(button.down, button.clickCode);
        if (button.down) {
            CaptureMouse(hwnd);
            widgetManager->MouseDown(x, y, button.clickCode);
        } else {
            widgetManager->MouseUp(x, y, button.clickCode);
            if (widgetManager->heldMask == 0) ReleaseMouse();
        }
    }
}

void LumoAppBase::RehupFocus() {
    const bool nowFocused = active && !minimized;
    if (nowFocused == hasFocus) return;
    hasFocus = nowFocused;
    if (muteOnLostFocus) hasFocus ? Unmute(true) : Mute(true);
    if (hasFocus) {
        widgetManager->GotFocus();
        GotFocus();
    } else {
        widgetManager->LostFocus();
        LostFocus();
        ReleaseMouse();
        widgetManager->SendPendingMouseUps();
    }
}

void LumoAppBase::ClearKeysDown() {
    if (widgetManager) widgetManager->ClearKeys();
    ctrlDown = altDown = false;
}

}
