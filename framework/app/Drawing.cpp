#include <algorithm>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/developer/Overlays.h"
#include "framework/app/diagnosis/Profiler.h"
#include "framework/display/accelerated/D3DInterface.h"
#include "framework/display/images/DDImage.h"
#include "platform/system/Time.h"

namespace Lumo {

bool LumoAppBase::SkipDraw() {
    hasPendingDraw = false;
    lastDrawWasEmpty = true;
    return false;
}

bool LumoAppBase::DrawDirtyStuff() {
    if (redrawFailed) {
        Redraw();
        return SkipDraw();
    }
    const uint32_t start = platform::Milliseconds();
    if (start - lastIdleCheck > 1000) CheckIdle(start);
    if (blanked) return SkipDraw();
    overlays->Prepare();
    MarkProfileSection(true);
    drawing = true;
    const bool drawn = widgetManager->DrawScreen();
    drawing = false;
    MarkProfileSection(false);
    const bool isOverdue = start - lastDrawTick >= 1000;
    if (isOverdue) nextDrawTick = start;  // after weeks without a frame it would seem to be in the future
    const bool wanted = drawn || isOverdue || customCursorDirty;
    if (!wanted || int32_t(start - nextDrawTick) < 0) return SkipDraw();
    Present(start);
    return true;
}

void LumoAppBase::Present(uint32_t start) {
    ++drawCount;
    lastDrawWasEmpty = false;
    drawTime += int(platform::Milliseconds() - start);
    overlays->Draw();
    if (waitForVSync && windowedNow && softVSync && ddInterface) {
        const uint32_t interval = ddInterface->mMillisecondsPerFrame, passed = platform::Milliseconds() - lastDrawTick;
        if (passed < interval) platform::Sleep(interval - passed);
    }
    lastDrawTick = platform::Milliseconds();
    Redraw();
    AdvanceUpdateBacklog();
    const uint32_t now = platform::Milliseconds();
    screenBltTime = int(now - lastDrawTick);
    SetNextDrawTick(start, now);
    hasPendingDraw = false;
    customCursorDirty = false;
}

// Fewer frames while the loading thread works, to leave it more time.
void LumoAppBase::SetNextDrawTick(uint32_t start, uint32_t now) {
    const bool loading = loadingThreadStarted && !loadingThreadCompleted;
    const uint32_t next = nextDrawTick + std::max(now - start, 15u) + 35;
    nextDrawTick = loading && int32_t(next - now) > 0 ? next : now;
}

void LumoAppBase::Redraw(const Rect* rect) {
    if (drawing || shutdown || blanked || !ddInterface) return;
    if (ddInterface->Redraw(rect)) {
        redrawFailed = false;
        lastRecoveryTick = 0;
    } else {
        redrawFailed = true;
        gD3DRenderTargetFailed = false;
        const uint32_t now = platform::Milliseconds();
        const bool isTime = active || (windowedNow && now - lastRecoveryTick > 1000);
        if (isTime && !minimized && !platform::IsMinimized(hwnd)) {
            lastRecoveryTick = now;
            RecoverDisplay();
        }
    }
}

void LumoAppBase::RecoverDisplay() {
    widgetManager->SetScreenImage(nullptr);
    if (windowed && !FitsDesktop()) {
        if (fullScreenUnavailable) {
            Popup(GetString("PLEASE_SET_COLOR_DEPTH", "Please set your desktop color depth to 32 bit."));
            Shutdown();
        } else {
            windowedUnavailable = true;
            SwitchScreenMode(false);
        }
        return;
    }
    const int result = InitDisplay();
    if (result == DDInterface::RESULT_INVALID_COLORDEPTH && windowed) {
        if (!active) return;
        windowedUnavailable = true;
        SwitchScreenMode(false);
    } else if (result == DDInterface::RESULT_3D_FAIL) {
        Set3DAcceleration(false);
    } else if (result == DDInterface::RESULT_OK) {
        ReInitImages();
        widgetManager->SetScreenImage(ddInterface->GetScreenImage());
        widgetManager->MarkAllDirty();
    }
}

// The desktop's screen saver starts only when nothing draws any more.
void LumoAppBase::CheckIdle(uint32_t now) {
    lastIdleCheck = now;
    if (const uint32_t input = platform::LastInputTime()) lastUserInputTime = int32_t(now - input) < 0 ? now : input;
    const platform::ScreenSaver saver = platform::GetScreenSaver();
    const bool isIdle = now - lastUserInputTime > uint32_t(std::max(saver.seconds - 2, 1)) * 1000;
    const bool wanted = saver.enabled && windowedNow && !isScreenSaver && (isIdle || (blanked && saver.running));
    if (blanked && !wanted) widgetManager->MarkAllDirty();
    blanked = wanted;
}

}
