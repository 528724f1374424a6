#include "framework/app/LumoAppBase.h"
#include "framework/app/demo/DemoRecorder.h"
#include "framework/display/accelerated/D3DTester.h"
#include "framework/display/images/DDImage.h"
#include "framework/ui/controls/Dialog.h"

// Window or full screen, with or without 3D: sets the display up and falls back to another mode when one fails.
namespace Lumo {
namespace {

// A stored choice of 3D takes the place of the automatic one; the hardware is tested all the same.
std::unique_ptr<DDInterface> CreateDisplay(LumoAppBase& app) {
    auto display = std::make_unique<DDInterface>(&app);
    bool is3D = false;
    if (!app.RegistryReadBoolean("Is3D", is3D)) return display;
    app.test3D |= app.autoEnable3D || is3D;
    app.autoEnable3D = false;
    display->mIs3D = is3D;
    return display;
}

void FailDisplay(LumoAppBase& app, int result) {
    app.Popup(app.GetString("FAILED_INIT_DIRECTDRAW", "Failed to initialize DirectDraw: ") +
              DDInterface::ResultToString(result) + " " + app.ddInterface->mErrorText);
    app.DoExit(1);
}

void ShowNewScreen(LumoAppBase& app) {
    app.ReInitImages();
    app.widgetManager->SetScreenImage(app.ddInterface->GetScreenImage());
    app.widgetManager->MarkAllDirty();
}

}

bool LumoAppBase::FitsDesktop() const {
    if (platform::Desktop().height == 800 && height == 768) return true;  // a few rows off the screen do no harm
    const platform::Box work = platform::WorkArea(), frame = platform::OuterBox(platform::Caption, {0, 0, 0, 0});
    return width < work.width && height < work.height - frame.height;
}

void LumoAppBase::InitDirectDraw(platform::Window* window) {
    hwnd = window;
    platform::SetUserData(window, this);
    if (!ddInterface) ddInterface = CreateDisplay(*this);

    const int result = InitDisplay();
    const D3DTester* tester = ddInterface->mD3DTester.get();
    if (tester && tester->mResultUnconfirmed) RegistryErase("Is3D");
    const bool windowRefused = result == DDInterface::RESULT_INVALID_COLORDEPTH && windowed;
    const bool fullScreenRefused =
        !windowed && (result == DDInterface::RESULT_EXCLUSIVE_FAIL || result == DDInterface::RESULT_DISPCHANGE_FAIL);
    if (windowRefused || fullScreenRefused) {
        (windowRefused ? windowedUnavailable : fullScreenUnavailable) = true;
        if (windowedUnavailable && fullScreenUnavailable) {
            Popup(GetString("PLEASE_SET_COLOR_DEPTH", "Please set your desktop color depth to 32 bit."));
            DoExit(1);
        }
        SwitchScreenMode(fullScreenRefused);  // comes back here with the new window
        return;
    }
    if (result != DDInterface::RESULT_OK) {
        if (!Is3DAccelerated()) FailDisplay(*this, result);
        Set3DAcceleration(false);
    }

    const bool wasActive = active;
    if (!playingDemo) active = (active && !openingUrl) || platform::ActiveWindow() == window;
    if (active != wasActive) demoRecorder->Record(DemoCommand::Activation, active);
    sizeMinimized = false;
    if (minimized) {
        if (muteOnLostFocus) Unmute(true);
        minimized = false;
        RehupFocus();
    }
    if (active != wasActive) RehupFocus();
    ShowNewScreen(*this);
    constexpr unsigned cTimer = 100;
    platform::StartTimer(window, cTimer, unsigned(frameTime));
}

int LumoAppBase::InitDisplay() {
    PreDDInterfaceInitHook();
    DeleteNativeImageData();
    const int result = ddInterface->Init(hwnd, windowedNow);
    refreshRate = int(ddInterface->mRefreshRate);
    demoRecorder->RecordDisplayState();
    if (result != DDInterface::RESULT_OK) return result;
    const int screenWidth = ddInterface->mWidth, screenHeight = ddInterface->mHeight;
    screenBounds = Rect((width - screenWidth) / 2, (height - screenHeight) / 2, screenWidth, screenHeight);
    widgetManager->SetMouseRects(ddInterface->mPresentationRect, screenBounds);
    PostDDInterfaceInitHook();
    return result;
}

bool LumoAppBase::Is3DAccelerated() const { return ddInterface && ddInterface->mIs3D; }

bool LumoAppBase::Is3DAccelerationSupported() const {
    return ddInterface && ddInterface->mD3DTester && ddInterface->mD3DTester->mFailureReason.empty();
}

bool LumoAppBase::Is3DAccelerationRecommended() const {
    return Is3DAccelerationSupported() && ddInterface->mD3DTester->mWarning.empty();
}

void LumoAppBase::Set3DAcceleration(bool on, bool reinitialize) {
    if (Is3DAccelerated() == on) return;
    is3DChanged = true;
    ddInterface->mIs3D = on;
    if (!reinitialize) return;
    const int result = InitDisplay();
    if (result == DDInterface::RESULT_OK) return ShowNewScreen(*this);
    if (!on) FailDisplay(*this, result);
    Set3DAcceleration(false, reinitialize);
}

void LumoAppBase::SwitchScreenMode(bool wantsWindow, bool is3D, bool force) {
    if (windowedUnavailable) wantsWindow = false;
    if (wantsWindow == windowed && !force) return Set3DAcceleration(is3D);
    Set3DAcceleration(is3D, false);
    windowed = wantsWindow;
    MakeWindow();
    platform::ShowWindow(hwnd, openingUrl ? platform::Show::NotActivated : platform::Show::Normal);
    if (!openingUrl) platform::ToForeground(hwnd);
    if (soundManager) soundManager->SetCooperativeWindow(hwnd, windowed);
    forceScreenModeSwitch = false;
}

void LumoAppBase::SwitchScreenMode(bool wantsWindow) {
    SwitchScreenMode(wantsWindow, Is3DAccelerated(), forceScreenModeSwitch);
}
void LumoAppBase::SwitchScreenMode() { SwitchScreenMode(windowed, Is3DAccelerated(), true); }

void LumoAppBase::ScreenModeUnavailable() {
    constexpr int cDialog = 4321, cFooter = 3;
    const bool noFullScreen = windowed && fullScreenUnavailable, noWindow = !windowed && windowedUnavailable;
    if (!noFullScreen && !noWindow) return;
    const char* header = noFullScreen ? "No FullScreen Mode" : "No Windowed Mode";
    const char* text = noFullScreen ? "FullScreen mode not available on this system."
                                    : "Windowed mode not available on this desktop resolution.";
    if (Dialog* dialog = DoDialog(cDialog, true, header, text, "OK", cFooter)) dialog->WaitForResult();
}

void LumoAppBase::SetDisplayFlag(bool inVideoMemory) {
    if (inVideoMemory == screenInVideoMemory) return;
    screenInVideoMemory = inVideoMemory;
    ddInterface->SetDrawToVideoMemory(inVideoMemory);
    widgetManager->SetScreenImage(ddInterface->GetScreenImage());
    widgetManager->MarkAllDirty();
}

}
