#include <algorithm>
#include <cmath>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/demo/DemoControls.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/app/demo/DemoRecorder.h"
#include "framework/app/diagnosis/Profiler.h"
#include "framework/ui/Widget.h"
#include "platform/sound/Mixer.h"
#include "platform/system/Threads.h"
#include "platform/system/Time.h"

namespace Lumo {

namespace {

enum UpdateState { ApplyingMessages, UpdateDue, Updating, FrameComplete };

constexpr double longestBacklog = 200;
constexpr int updatesBetweenSoundChecks = 200;

}

void LumoAppBase::Start() {
    if (shutdown) return;
    PreStart();
    MainLoop();
    PostLoop();
}

void LumoAppBase::PreStart() {
    StartCursorThread();
    if (autoStartLoadingThread) StartLoadingThread();
    platform::ShowWindow(hwnd, platform::Show::Normal);
    platform::SetKeyboardFocus(hwnd);
    running = true;
    startTime = lastUserInputTime = lastTimerTime = platform::Milliseconds();
}

void LumoAppBase::MainLoop() {
    while (!shutdown) {
        exitToTop = false;
        UpdateApp();
    }
}

bool LumoAppBase::UpdateApp() {
    bool updated = false;
    while (!updated) {
        if (!UpdateAppStep(&updated)) return false;
    }
    return true;
}

bool LumoAppBase::UpdateAppStep(bool* updated) {
    if (updated) *updated = false;
    if (exitToTop) return false;
    if (updateState == FrameComplete) updateState = ApplyingMessages;
    ++updateAppDepth;
    if (updateState == ApplyingMessages) {
        ApplyMessages();
    } else if (stepMode) {
        StepOnce();
    } else {
        const int before = updateCount;
        Process(true);
        if (updated) *updated = updateCount != before;
    }
    --updateAppDepth;
    return true;
}

void LumoAppBase::ApplyMessages() {
    platform::Message message;
    while (!shutdown && platform::TakeMessage(message)) platform::Dispatch(message);
    demoPlayer->ProcessDemo();
    if (!ProcessDeferredMessages()) updateState = UpdateDue;
}

// For debugging: mode 1 makes one step, mode 2 waits for the next request.
void LumoAppBase::StepOnce() {
    if (stepMode == 1) {
        stepMode = 2;
        DoUpdateFrames();
        DoUpdateFramesF(1);
        DrawDirtyStuff();
    } else {
        platform::Sleep(frameTime);
    }
    updateState = FrameComplete;
}

LumoAppBase::Pace LumoAppBase::GetPace() const {
    Pace pace;
    pace.byDisplay = !playingDemo && vsyncUpdates && !lastDrawWasEmpty && !vsyncBroken &&
                     (!windowedNow || (waitForVSync && !softVSync));
    const double interval = vsyncUpdates ? 1000.0 / refreshRate : frameTime;
    pace.step = std::min(interval / updateMultiplier, longestBacklog);  // a longer one would never be reached
    pace.updates = vsyncUpdates ? float(interval / frameTime) : 1;
    return pace;
}

bool LumoAppBase::Process(bool allowSleep) {
    if (closeRequestedElsewhere) Shutdown();
    if (shutdown) return true;
    if (playingDemo && demoControls->KeepsFastForwarding()) {
        FastForward();
        return true;
    }
    if (paused || blanked || updateMultiplier <= 0) return Rest(allowSleep);
    const Pace pace = GetPace();
    const uint32_t start = platform::Milliseconds();
    double slept = 0;
    if (!pace.byDisplay) AdvanceUpdateBacklog();
    if (updateState == Updating) {
        CatchUp(pace);
    } else if (updateState == UpdateDue && IsUpdateDue(pace)) {
        ++updatesWithoutDraw;
        TestRefreshRate(start);
        hasPendingDraw = true;
        if (!DoUpdateFrames()) {  // a demo is over, or waits for the loading thread
            DrawDirtyStuff();
            return Rest(allowSleep);
        }
        updateState = Updating;
    } else if (!EndFrame(pace, allowSleep, slept)) {
        return false;
    }
    if (yieldMainThread && !YieldToLoading(start, slept, allowSleep)) return false;
    ProcessSafeDeleteList();
    return true;
}

// One update a step, as ever, so that modal loops end where they did in the recording.
void LumoAppBase::FastForward() {
    if (!DoUpdateFrames()) {
        Rest(true);
        return;
    }
    CatchUp(GetPace());
    ClearUpdateBacklog();
    hasPendingDraw = true;
    if (demoControls->TakeDrawTurn()) DrawDirtyStuff();
}

// Nothing moves, but messages are still applied.
bool LumoAppBase::Rest(bool allowSleep) {
    updateState = FrameComplete;
    ProcessSafeDeleteList();
    if (blanked) CheckIdle(platform::Milliseconds());
    if (allowSleep) platform::Sleep(frameTime);
    return allowSleep;
}

bool LumoAppBase::IsUpdateDue(const Pace& pace) const {
    if (loaded && updatesWithoutDraw >= std::ceil(10 * updateMultiplier)) return false;
    if (!pace.byDisplay) return pace.step <= updateBacklog;
    return !hasPendingDraw || int(pace.step * 0.75) <= updateBacklog;
}

// When a second's worth of updates takes much less than a second, the display is not holding the loop back.
void LumoAppBase::TestRefreshRate(uint32_t now) {
    if (playingDemo || updateMultiplier != 1 || ++vsyncBrokenTestUpdates < (frameTime + 999) / frameTime) return;
    vsyncBrokenCount = now - vsyncBrokenTestStartTick <= 800 ? vsyncBrokenCount + 1 : 0;
    if (vsyncBrokenCount >= 3) vsyncBroken = true;
    vsyncBrokenTestStartTick = now;
    vsyncBrokenTestUpdates = 0;
}

void LumoAppBase::CatchUp(const Pace& pace) {
    updateState = FrameComplete;
    updateFraction += pace.updates - 1;
    ProcessSafeDeleteList();
    while (updateFraction >= 1) {
        demoPlayer->ProcessDemo();
        ++updatesWithoutDraw;
        if (!DoUpdateFrames()) break;
        ProcessSafeDeleteList();
        --updateFraction;
    }
    DoUpdateFramesF(pace.updates);
    ProcessSafeDeleteList();
    updateBacklog -= pace.step;
    if (pace.byDisplay) updateBacklog = std::max(updateBacklog - 0.2, 0.0);
    if (noCatchUpTime > 0) updateBacklog = 0;
}

bool LumoAppBase::EndFrame(const Pace& pace, bool allowSleep, double& slept) {
    updateState = FrameComplete;
    updatesWithoutDraw = 0;
    if (hasPendingDraw) {
        DrawDirtyStuff();
        return true;
    }
    const double rest = std::ceil(pace.step - updateBacklog);  // the backlog grows by whole milliseconds
    if (rest <= 0) return true;
    if (!allowSleep) return false;
    ++sleepCount;
    platform::Sleep(rest);
    slept = rest;
    return true;
}

bool LumoAppBase::YieldToLoading(uint32_t start, double slept, bool allowSleep) {
    const double worked = int32_t(platform::Milliseconds() - start) - slept;
    const double wait = std::min(worked * 2 - slept, 250.0);
    if (wait < 0) return true;
    if (allowSleep) platform::Sleep(wait);
    return allowSleep;
}

void LumoAppBase::AdvanceUpdateBacklog() {
    const uint32_t now = platform::Milliseconds();
    if (lastTimeCheck != 0) {
        const uint32_t passed = now - lastTimeCheck;
        updateBacklog = std::min(updateBacklog + passed, longestBacklog);
        noCatchUpTime = int(std::max<int64_t>(noCatchUpTime - int64_t(passed), 0));
    }
    lastTimeCheck = now;
}

void LumoAppBase::ClearUpdateBacklog() {
    updateBacklog = 0;
    lastTimeCheck = platform::Milliseconds();
}

bool LumoAppBase::DoUpdateFrames() {
    ShowWaitingBoxes();
    if (blanked) return false;
    if (loadingThreadCompleted && !loaded && (!playingDemo || demoPlayer->HasLoadingCompleted())) CompleteLoading();
    if (playingDemo && !demoPlayer->AllowsUpdate()) return false;
    UpdateFrames();
    return true;
}

void LumoAppBase::DoUpdateFramesF(float fraction) {
    if (vsyncUpdates && !minimized) widgetManager->UpdateFramePartial(fraction);
}

void LumoAppBase::UpdateFrames() {
    ++updateCount;
    if (!minimized) widgetManager->UpdateFrame();
    if (musicInterface) musicInterface->Update();
    if (updateCount % updatesBetweenSoundChecks == 0)
        if (const auto mixer = platform::Mixer::Current()) mixer->ReviveDevice();
    CleanSharedImages();
}

// A dialog that is killed inside its own loop must outlive that loop, so it belongs to the step around it.
void LumoAppBase::SafeDeleteWidget(Widget* widget) {
    const bool waits = std::any_of(safeDeleteList.begin(), safeDeleteList.end(),
                                   [widget](auto& entry) { return entry.second == widget; });
    if (widget && !waits) safeDeleteList.emplace_back(std::max(1, updateAppDepth - 1), widget);
}

void LumoAppBase::ProcessSafeDeleteList() {
    MarkProfileSection(true);
    for (auto entry = safeDeleteList.begin(); entry != safeDeleteList.end();) {
        Widget* widget = entry->second;
        if (entry->first < updateAppDepth) {
            ++entry;
            continue;
        }
        if (widgetManager->over == widget) widgetManager->over = nullptr;
        delete widget;
        entry = safeDeleteList.erase(entry);
    }
    MarkProfileSection(false);
}

void LumoAppBase::StartLoadingThread() {
    if (loadingThreadStarted) return;
    yieldMainThread = true;
    loadingThreadStarted = true;
    auto load = [this] {
        LoadingThreadProc();
        OutputDebugF("Resource Loading Time: %d\r\n", int(platform::Milliseconds() - constructTick));
        loadingThreadCompleted = true;
    };
    if (!platform::StartThread("Loading", load)) load();
}

void LumoAppBase::CompleteLoading() {
    demoRecorder->Record(DemoCommand::LoadingDone);
    loaded = true;
    yieldMainThread = false;
    LoadingThreadCompleted();
}

void LumoAppBase::WaitForLoadingThread() {
    while (loadingThreadStarted && !loadingThreadCompleted) platform::Sleep(20);
}

void LumoAppBase::PostLoop() {
    ProcessSafeDeleteList();
    running = false;
    WaitForLoadingThread();
    OutputDebugF("Seconds       = %g\r\n", (platform::Milliseconds() - startTime) / 1000.0);
    OutputDebugF("Sleep Count   = %d\r\n", sleepCount);
    OutputDebugF("Update Count  = %d\r\n", updateCount);
    OutputDebugF("Draw Count    = %d\r\n", int(drawCount));
    OutputDebugF("Draw Time     = %d\r\n", drawTime);
    OutputDebugF("Screen Blt    = %d\r\n", screenBltTime);
    const int busy = drawTime + screenBltTime;
    if (busy > 0) OutputDebugF("Avg FPS       = %d\r\n", int(int64_t(drawCount) * 1000 / busy));
    PostLoopHook();
    WriteToRegistry();
}

}
