#include <cstdio>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "platform/files/Files.h"
#include "platform/system/Threads.h"
#include "platform/system/Time.h"
#include "platform/window/Boxes.h"

// What lies outside the game's own picture: message boxes and web addresses.
namespace Lumo {

void LumoAppBase::BeginPopup() {
    if (windowedNow) return;
    if (ddInterface) ddInterface->FlipToSystemSurface();
    popupActive = true;
}

void LumoAppBase::EndPopup() {
    if (!windowedNow) popupActive = false;
    ClearUpdateBacklog();
    ClearKeysDown();
    altEnterHeld = false;  // the box has swallowed its release
    if (!widgetManager || widgetManager->heldMask == 0) return;
    widgetManager->SendPendingMouseUps();
    platform::ReleaseMouse();
}

int LumoAppBase::MsgBox(const std::string& text, const std::string& caption, unsigned flags) {
    if (isScreenSaver) {
        LogScreenSaverError(text);
        return platform::AnswerOk;
    }
    if (!platform::IsMainThread()) {
        // The main thread may be waiting for this one, so it shows the box once it is free, if it ever is.
        std::fprintf(stderr, "%s: %s\n", caption.c_str(), text.c_str());
        std::lock_guard guard(appLock);
        waitingBoxes.push_back([=, this] { MsgBox(text, caption, flags); });
        return platform::AnswerOk;
    }
    BeginPopup();
    const int answer = platform::MessageBox(hwnd, text, caption, flags);
    EndPopup();
    return answer;
}

void LumoAppBase::ShowWaitingBoxes() {
    std::vector<std::function<void()>> boxes;
    {
        std::lock_guard guard(appLock);
        boxes.swap(waitingBoxes);
    }
    for (const auto& show : boxes) show();
}

int LumoAppBase::MsgBox(const std::wstring& text, const std::wstring& caption, unsigned flags) {
    return MsgBox(WideToUtf8(text), WideToUtf8(caption), flags);
}

int LumoAppBase::Popup(const std::string& text) {
    if (shutdown && !isScreenSaver) return platform::AnswerOk;
    return MsgBox(text, GetString("FATAL_ERROR", "FATAL ERROR"), platform::BoxStop);
}

int LumoAppBase::Popup(const std::wstring& text) { return Popup(WideToUtf8(text)); }

void LumoAppBase::LogScreenSaverError(const std::string& text) {
    static bool started = false;
    std::FILE* file = platform::OpenFile("ScrError.txt", started ? "a" : "w");
    started = true;
    if (!file) return;
    const std::tm time = platform::LocalTime();
    std::fprintf(file, "%s %02d:%02d:%02d %u\n", text.c_str(), time.tm_hour, time.tm_min, time.tm_sec,
                 platform::Milliseconds());
    std::fclose(file);
}

// CheckOpenedUrl later finds out whether it worked, by whether the browser has taken the activation.
bool LumoAppBase::OpenURL(const std::string& address, bool shutdownAfter) {
    if (openingUrl && openingUrlText == address) return true;
    shutdownOnUrlOpen = shutdownAfter;
    openingUrl = true;
    openingUrlText = address;
    urlOpenTime = platform::Milliseconds();
    if (platform::OpenAddress(address)) return true;
    URLOpenFailed(address);
    return false;
}

void LumoAppBase::CheckOpenedUrl(uint32_t now) {
    if (now - timerStreakStart <= 5000) return;
    const uint32_t passed = now - urlOpenTime;
    if (!active && passed > 8000) URLOpenSucceeded(openingUrlText);
    else if (active && passed > 12000) URLOpenFailed(openingUrlText);
}

void LumoAppBase::URLOpenFailed(const std::string&) { openingUrl = false; }

void LumoAppBase::URLOpenSucceeded(const std::string&) {
    openingUrl = false;
    if (shutdownOnUrlOpen) Shutdown();
}

void LumoAppBase::HideApp() {
    SetMusicVolume(0);
    platform::ShowWindow(hwnd, platform::Show::Hide);
    hidden = true;
    EnforceCursor();
}

}
