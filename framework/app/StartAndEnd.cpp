#include <cstdio>
#include <cstdlib>

#include "framework/app/LumoAppBase.h"
#include "framework/app/ScreenSaverMode.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/demo/DemoControls.h"
#include "framework/app/demo/DemoFileNames.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/app/demo/DemoRecorder.h"
#include "framework/app/developer/Overlays.h"
#include "framework/app/files/PakInterface.h"
#include "framework/display/accelerated/D3DInterface.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/ui/controls/Dialog.h"
#include "framework/ui/resources/ResourceManager.h"
#include "platform/files/Files.h"
#include "platform/system/Modules.h"
#include "platform/system/Process.h"
#include "platform/system/Threads.h"
#include "platform/system/Time.h"
#include "platform/window/Boxes.h"

namespace Lumo {

static void RequireDisplayAndSound(LumoAppBase& app) {
    if (platform::LoadModule("ddraw.dll") && (app.noSoundNeeded || platform::LoadModule("dsound.dll"))) return;
    const std::string text =
        app.GetString("APP_REQUIRES_DIRECTX", "This application requires DirectX to run.  "
                                              "You can get DirectX at http://www.microsoft.com/directx");
    platform::MessageBox(nullptr, text, app.GetString("YOU_NEED_DIRECTX", "You need DirectX"), platform::BoxStop);
    app.DoExit(0);
}

void LumoAppBase::Init() {
    platform::KeepMemorySmall();
    primaryThreadId = platform::CurrentThread();
    if (shutdown) return;
    RequireDisplayAndSound(*this);
    PreInitHook();
    InitDataFolder();
    ReadFromRegistry();
    if (!cmdLineParsed) ParseCmdLine();
    if (isScreenSaver) onlyAllowOneCopy = false;
    if (!ChangeDirHook(changeDir)) platform::SetCurrentFolder(changeDir);
    GetSharedPakInterface()->AddPakFile("main.pak");

    notifyGameMessage = platform::RegisterMessage("Notify" + productName);
    instance = std::make_unique<platform::Instance>(GetAppDataFolder(), productName + "Mutex");
    if (!instance->IsFirst()) HandleGameAlreadyRunning();
    InitRandomNumbers();

    InitWindowClasses();
    invisHwnd = platform::CreateWindow("InvisWindow", title, platform::Invisible, {});
    platform::SetUserData(invisHwnd, this);
    PreDisplayHook();
    const Rect screen{0, 0, width, height};
    widgetManager->SetMouseRects(screen, screen);
    if (windowed && !FitsDesktop()) {
        windowed = false;
        windowedUnavailable = true;
    }
    MakeWindow();
    if (playingDemo) demoPlayer->TakeDisplayState();

    if (!soundManager) soundManager = CreateSoundManager(noSoundNeeded ? nullptr : hwnd.load());
    SetSfxVolume(sfxVolume);
    musicInterface = CreateMusicInterface(invisHwnd);
    SetMusicVolume(musicVolume);
    constexpr int noCursor = 11;
    if (isScreenSaver) SetCursor(noCursor);
    InitHook();
    initialized = true;
}

void LumoAppBase::InitDataFolder() {
    const std::string folder = platform::UserDataFolder();
    if (!folder.empty()) SetAppDataFolder(RemoveTrailingSlash(folder) + "\\" + companyName + "\\" + productName + "\\");
    MakeDirectories(GetAppDataFolder());  // even reading the settings writes one there
    demoFileName = InDataFolder(demoFileName);
}

// A demo brings its own seed, so that chance repeats itself.
void LumoAppBase::InitRandomNumbers() {
    randSeed = platform::Milliseconds();
    if (std::string error; playingDemo && !ReadDemoFile(error)) {
        playingDemo = false;
        Popup(error);
        DoExit(0);
    }
    SRand(randSeed);
    SeedCRand(randSeed);
}

void LumoAppBase::InitWindowClasses() {
    constexpr int currentSystem = 2;
    platform::WindowClass main{"MainWindow", platform::DoubleClicks, WindowProc, "icon.png"};
    platform::WindowClass invisible{"InvisWindow", platform::DoubleClicks, WindowProc, ""};
    for (platform::WindowClass* windowClass : {&main, &invisible}) {
        WindowClassHook(*windowClass, currentSystem);
        platform::RegisterWindowClass(*windowClass);
    }
}

void LumoAppBase::HandleGameAlreadyRunning() {
    if (!onlyAllowOneCopy) return;
    std::fprintf(stderr, "%s is already running.\n", productName.c_str());
    instance->Notify(notifyGameMessage, 0, 0);
    DoExit(0);
}

void LumoAppBase::Shutdown() {
    if (primaryThreadId != 0 && platform::CurrentThread() != primaryThreadId) {
        closeRequestedElsewhere = true;
        return;
    }
    if (shutdown) return;
    exitToTop = true;
    shutdown = true;
    ShutdownHook();
    if (playingDemo) demoControls->RestoreVolumes();
    while (cursorThreadRunning) platform::Sleep(10);
    if (musicInterface) musicInterface->StopAllMusic();
    if (!windowedNow && ddInterface) ddInterface->RestoreDisplayMode();
    platform::ShowWindow(hwnd, platform::Show::Hide);
    if (settingsRead) WriteToRegistry();
    ImageLib::FreeJ2kCodec();
}

// Other threads may still run, so nothing is destroyed.
void LumoAppBase::DoExit(int code) {
    std::fflush(nullptr);
    std::_Exit(code);
}

LumoAppBase::~LumoAppBase() {
    Shutdown();
    WaitForLoadingThread();
    AskAboutHardwareAcceleration();
    dialogList.clear();
    for (const auto& [id, dialog] : std::exchange(dialogMap, {})) {
        widgetManager->RemoveWidget(dialog);
        delete dialog;
    }
    updateAppDepth = 0;
    ProcessSafeDeleteList();
    platform::SetUserData(invisHwnd, nullptr);
    platform::DestroyWindow(invisHwnd);
    widgetManager.reset();
    resourceManager.reset();
    overlays.reset();
    sharedImages.clear();
    ddInterface.reset();
    musicInterface.reset();
    soundManager.reset();
    platform::SetUserData(hwnd, nullptr);
    platform::DestroyWindow(hwnd);
    WriteDemoFile();
    gLumoAppBase = nullptr;
    platform::UnregisterWindowClass("MainWindow");
    platform::UnregisterWindowClass("InvisWindow");
}

// Asks a player who has switched hardware acceleration on, or may have seen it fail, whether to keep it.
void LumoAppBase::AskAboutHardwareAcceleration() {
    if (!ddInterface) return;
    const std::string keep = "Would you like to keep Hardware Acceleration switched on?";
    auto ask = [&](const char* id, const std::string& text) {
        const std::string caption =
            captionPrefix + " " + GetString("HARDWARE_ACCEL_CONFIRMATION", "Hardware Acceleration Confirmation");
        return platform::MessageBox(nullptr, GetString(id, text + "\r\n" + keep), caption,
                                    platform::BoxYesNo | platform::BoxQuestion) == platform::AnswerYes;
    };
    if (is3DChanged) {
        bool stored = false;
        if (RegistryReadBoolean("Is3D", stored) || Is3DAccelerationRecommended()) {
            RegistryWriteBoolean("Is3D", ddInterface->mIs3D);
        } else if (ddInterface->mIs3D) {
            if (ask("HARDWARE_ACCEL_SWITCHED_ON",
                    "Hardware Acceleration was switched on during this session.\r\n"
                    "If this resulted in slower performance, it should be switched off.")) {
                RegistryWriteBoolean("Is3D", true);
            } else {
                ddInterface->mIs3D = false;
            }
            return;
        }
    }
    if (gD3DRenderTargetFailed && !isScreenSaver &&
        !ask("HARDWARE_ACCEL_NOT_WORKING",
             "Hardware Acceleration may not have been working correctly during this session.\r\n"
             "If you noticed graphics problems, you may want to turn off Hardware Acceleration.")) {
        RegistryWriteBoolean("Is3D", false);
    }
}

}
