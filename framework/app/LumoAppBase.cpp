#include "framework/app/LumoAppBase.h"

#include <algorithm>

#include "framework/app/ScreenSaverMode.h"
#include "framework/app/basics/ClockText.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/app/demo/DemoControls.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/app/demo/DemoRecorder.h"
#include "framework/app/developer/Overlays.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/ui/resources/ResourceManager.h"
#include "platform/files/Files.h"
#include "platform/files/Ini.h"
#include "platform/system/Time.h"

Lumo::LumoAppBase* gLumoAppBase = nullptr;

namespace Lumo {

LumoAppBase::LumoAppBase() {
    gLumoAppBase = this;
    const std::string program = platform::ExecutablePath();
    productVersion = GetProductVersion(program);
    changeDir = GetFileDir(program);
    ImageLib::LoadJ2kCodec();
    constructTick = lastDrawTick = platform::Milliseconds();
    nextDrawTick = constructTick;
    stringTable = {
        {"DIALOG_BUTTON_OK", L"OK"},
        {"DIALOG_BUTTON_CANCEL", L"CANCEL"},
        {"UPDATE_CHECK_TITLE", L"Update Check"},
        {"UPDATE_CHECK_BODY", L"Checking if there are any updates available for this product ..."},
        {"UP_TO_DATE_TITLE", L"Up to Date"},
        {"UP_TO_DATE_BODY", L"There are no updates available for this product at this time."},
        {"NEW_VERSION_TITLE", L"New Version"},
        {"NEW_VERSION_BODY",
         L"There is an update available for this product.  Would you like to visit the web site to download it?"},
    };
    widgetManager = std::make_unique<WidgetManager>(this);
    resourceManager = std::make_unique<ResourceManager>(this);
    demoRecorder = std::make_unique<DemoRecorder>(*this);
    demoPlayer = std::make_unique<DemoPlayer>(*this);
    demoControls = std::make_unique<DemoControls>(*this);
    overlays = std::make_unique<Overlays>(*this);
    screenSaverMode = std::make_unique<ScreenSaverMode>(*this);
}

void LumoAppBase::SetString(const std::string& id, const std::wstring& text) { stringTable[id] = text; }

std::string LumoAppBase::GetString(const std::string& id, const std::string& fallback) {
    auto found = stringTable.find(id);
    return found == stringTable.end() ? fallback : WideToUtf8(found->second);
}

// Programs carry no version of their own here; it is in a file beside them, by language and code page.
std::string LumoAppBase::GetProductVersion(const std::string& file) {
    std::string version;
    for (const char* codePage : {"040904B0", "040904E4"}) {
        if (platform::ReadIni(file + ".version", codePage, "ProductVersion", version)) return version;
    }
    return "";
}

void LumoAppBase::WriteToLogFile(const std::string& text) {
    static bool started = false;
    if (logFileName.empty()) return;
    std::lock_guard guard(appLock);
    std::FILE* file = platform::OpenFile(logFileName, started ? "a" : "w");
    started = true;
    if (!file) return;
    std::fprintf(file, "%s\n", text.c_str());
    std::fclose(file);
}

double LumoAppBase::GetLoadingThreadProgress() {
    if (loaded) return 1;
    const int tasks = numLoadingThreadTasks;
    return !loadingThreadStarted || tasks <= 0 ? 0 : std::min(double(completedLoadingThreadTasks) / tasks, 1.0);
}

std::string LumoAppBase::GetCrashInfo() {
    return StrFormat("Product: %s\r\nVersion: %s\r\nTime Loaded: %s\r\nFullscreen: %s\r\nPrimary ThreadId: %X\r\n",
                     productName.c_str(), productVersion.c_str(),
                     ClockText(platform::Milliseconds() - constructTick).c_str(), windowed ? "No" : "Yes",
                     unsigned(primaryThreadId));
}

}
