#pragma once
#include <atomic>
#include <cstdint>
#include <functional>
#include <list>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <shared_mutex>
#include <string>
#include <utility>
#include <vector>

#include "framework/app/basics/Buffer.h"
#include "framework/app/basics/CritSectLock.h"
#include "framework/app/basics/Ratio.h"
#include "framework/app/sound/MusicInterface.h"
#include "framework/app/sound/SoundManager.h"
#include "framework/display/geometry/Rect.h"
#include "framework/display/images/SharedImageRef.h"
#include "framework/display/screen/DDInterface.h"
#include "framework/ui/WidgetManager.h"
#include "framework/ui/controls/ButtonListener.h"
#include "framework/ui/controls/DialogListener.h"
#include "platform/system/Instance.h"
#include "platform/window/Window.h"

namespace Lumo {

class DDImage;
class DemoControls;
class DemoPlayer;
class DemoRecorder;
class Dialog;
class MemoryImage;
class Overlays;
class ResourceManager;
class ScreenSaverMode;
class Widget;

// The application: it owns window, display, widgets and sound, and runs the game in steps of 10 ms. One per process.
// Its operations are in the files beside this header, one for each group: StartAndEnd (a run), MainLoop and Drawing
// (the loop), WindowMessages (what is handled at once) and DeferredMessages (what waits for the loop), ScreenMode,
// Cursors, Images, Dialogs, Popups (message boxes, web addresses), Volume, Registry (settings), LumoAppBase (texts and
// log), CommandLine, demo/Demo (recorded runs) and developer/DeveloperKeys.
class LumoAppBase : public ButtonListener, public DialogListener {
public:
    LumoAppBase();
    ~LumoAppBase() override;

    // A run: Init, Start (until the game ends), then the destructor.
    virtual void Init();
    virtual void Start();
    virtual void Shutdown();  // called from another thread, it is only a request
    void DoExit(int code);

    // The framework's own options. Init reads them unless `cmdLineParsed` is set.
    virtual void ParseCmdLine();
    virtual void ParseCmdLineParams(const std::string& text);
    virtual void HandleCmdLineParam(const std::string& name, const std::string& value);

    // Main loop.
    virtual void PreStart();
    virtual void MainLoop();
    virtual void PostLoop();
    virtual bool UpdateApp();
    virtual bool UpdateAppStep(bool* updated);  // one step; modal loops call it too
    virtual bool Process(bool allowSleep = true);
    virtual bool DoUpdateFrames();
    virtual void DoUpdateFramesF(float fraction);
    virtual void UpdateFrames();
    virtual bool DrawDirtyStuff();
    virtual void Redraw(const Rect* rect = nullptr);
    virtual void SafeDeleteWidget(Widget* widget);  // once nothing can refer to it any more
    void ClearUpdateBacklog();
    virtual void LoadingThreadProc() {}
    virtual void LoadingThreadCompleted() {}
    virtual double GetLoadingThreadProgress();

    // Hooks for derived classes.
    virtual void PreInitHook() {}
    virtual void InitHook() {}
    virtual void PreDisplayHook() {}
    virtual void PreDDInterfaceInitHook() {}
    virtual void PostDDInterfaceInitHook() {}
    virtual void ShutdownHook() {}
    virtual void PostLoopHook() {}
    virtual bool ChangeDirHook(const std::string&) { return false; }
    virtual void WindowClassHook(platform::WindowClass&, int) {}
    virtual void Test3DResultHook() {}
    virtual void GotFocus() {}
    virtual void LostFocus() {}
    virtual void ModalOpen() {}
    virtual void ModalClose() {}
    virtual void CloseRequestAsync() {}
    virtual std::string GetCrashInfo();
    virtual void GetReportFields(std::map<std::string, std::string>&) {}
    virtual std::string GetCrashDemoFile() { return ""; }

    // Window and messages.
    virtual void MakeWindow();
    bool ProcessDeferredMessages();  // applies the oldest one; true when more are waiting
    virtual bool OverrideWindowProc(platform::Window* window, unsigned id, uintptr_t wParam, intptr_t lParam,
                                    intptr_t& result);
    virtual void HandleNotifyGameMessage(uintptr_t wParam, intptr_t lParam);
    virtual void HandleGameAlreadyRunning();
    virtual bool IsAltKeyUsed(int key);
    bool IsSystemCommandAllowed(uintptr_t command) const;  // monitor off, screen saver
    virtual bool DebugKeyDown(int key);                    // true: the widgets do not get it
    virtual bool DebugKeyDownAsync(int, bool /*ctrl*/, bool /*alt*/) { return false; }
    virtual bool AppCanRestore() { return !disabled; }
    void RehupFocus();
    void ClearKeysDown();
    virtual std::string GetClipboard();
    virtual void CopyToClipboard(const std::string& text);

    // Display modes.
    virtual void InitDirectDraw(platform::Window* window);
    int InitDisplay();
    void Set3DAcceleration(bool on, bool reinitialize = true);
    bool Is3DAccelerated() const;
    bool Is3DAccelerationSupported() const;
    bool Is3DAccelerationRecommended() const;
    virtual void SwitchScreenMode(bool windowed, bool is3D, bool force);
    virtual void SwitchScreenMode(bool windowed);
    virtual void SwitchScreenMode();
    virtual void ScreenModeUnavailable();
    virtual void SetDisplayFlag(bool screenInVideoMemory);

    // Cursors: 0 arrow, 1 hand, 2 dragging, 3 beam ... 11 none, 13 hand; images may replace them.
    virtual void SetCursor(int number);
    int GetCursorNum() const { return cursorNum; }
    void EnableCustomCursors(bool on);
    void SetCustomCursor(int number, Image* image);
    virtual void EnforceCursor();

    // Pictures.
    virtual Ref<DDImage> GetImage(const std::string& file, bool commitBits = true);
    Ref<DDImage> CopyImage(Image* image);
    Ref<DDImage> CopyImage(Image* image, const Rect& rect);
    virtual SharedImageRef GetSharedImage(const std::string& file, const std::string& variant = "",
                                          bool* created = nullptr);
    void CleanSharedImages();
    void AddMemoryImage(MemoryImage* image);
    void RemoveMemoryImage(MemoryImage* image);
    void Remove3DData(MemoryImage* image);
    virtual void ReInitImages();
    virtual void DeleteNativeImageData();
    virtual void DeleteExtraImageData();

    // Dialogs by id, message boxes, web addresses.
    virtual Dialog* NewDialog(int id, bool modal, const std::string& header, const std::string& lines,
                              const std::string& footer, int buttonMode);
    virtual Dialog* DoDialog(int id, bool modal, const std::string& header, const std::string& lines,
                             const std::string& footer, int buttonMode);
    virtual Dialog* GetDialog(int id);
    virtual void AddDialog(Dialog* dialog);
    virtual void AddDialog(int id, Dialog* dialog);
    virtual bool KillDialog(Dialog* dialog);
    virtual bool KillDialog(int id);
    virtual bool KillDialog(int id, bool removeWidget, bool deleteWidget);
    virtual int GetDialogCount() { return int(dialogMap.size()); }
    void DialogButtonPressed(int dialogId, int buttonId) override;
    void DialogButtonReleased(int dialogId, int buttonId) override;
    virtual void BeginPopup();
    virtual void EndPopup();
    virtual int MsgBox(const std::string& text, const std::string& caption = "Message", unsigned flags = 0);
    virtual int MsgBox(const std::wstring& text, const std::wstring& caption = L"Message", unsigned flags = 0);
    virtual int Popup(const std::string& text);  // a fatal error
    virtual int Popup(const std::wstring& text);
    virtual void LogScreenSaverError(const std::string& text);
    virtual bool OpenURL(const std::string& address, bool shutdownAfter = false);
    virtual void URLOpenFailed(const std::string& address);
    virtual void URLOpenSucceeded(const std::string& address);
    virtual void HideApp();

    // Sound.
    virtual std::unique_ptr<SoundManager> CreateSoundManager(platform::Window*) { return nullptr; }
    virtual std::unique_ptr<MusicInterface> CreateMusicInterface(platform::Window*) {
        return std::make_unique<MusicInterface>();
    }
    virtual void PlaySample(int sound);
    virtual void PlaySample(int sound, int pan);
    virtual double GetMasterVolume();
    virtual double GetMusicVolume() { return musicVolume; }
    virtual double GetSfxVolume() { return sfxVolume; }
    virtual bool IsMuted() { return muteCount > 0; }
    virtual void SetMasterVolume(double volume);
    virtual void SetMusicVolume(double volume);
    virtual void SetSfxVolume(double volume);
    virtual void Mute(bool automatic = false);  // mutes nest: each needs its Unmute
    virtual void Unmute(bool automatic = false);

    // Settings in "settings.ini"; a name may hold a section, "Test3D\\Version".
    virtual void WriteToRegistry();
    virtual void ReadFromRegistry();
    bool RegistryWriteString(const std::string& name, const std::string& value);
    bool RegistryWriteInteger(const std::string& name, int value);
    bool RegistryWriteBoolean(const std::string& name, bool value);
    bool RegistryWriteData(const std::string& name, const uint8_t* data, int length);
    bool RegistryReadString(const std::string& name, std::string& value);
    bool RegistryReadInteger(const std::string& name, int& value);
    bool RegistryReadBoolean(const std::string& name, bool& value);
    bool RegistryReadData(const std::string& name, uint8_t* data, int& length);  // length: in capacity, out size
    void RegistryErase(const std::string& name);

    // Recorded runs. What a replay cannot reproduce goes through Sync: it is recorded, or replaced by the recording.
    bool ReadDemoFile(std::string& error);
    void WriteDemoFile();
    void SyncData(Buffer& data);
    void SyncString(std::string& text);
    void SyncBool(bool& flag);

    // Texts of the framework, and its own log.
    void SetString(const std::string& id, const std::wstring& text);
    std::string GetString(const std::string& id, const std::string& fallback);
    virtual std::string GetProductVersion(const std::string& file);
    virtual void WriteToLogFile(const std::string& text);

    // Set before Init.
    int cursorAreaSize = 0;
    std::string captionPrefix;
    std::string companyName;
    std::string productName = "Product";
    std::string title = "LumoApp";
    std::string registryKey;
    std::string changeDir;
    std::string productVersion;
    std::string logFileName;
    int width = 640, height = 480;
    int colorDepth = 16;
    bool noSoundNeeded = false;
    bool useFMod = false;  // the second music library, which also reads MP3 effects
    bool onlyAllowOneCopy = true;
    bool allowMaximize = false;
    bool autoStartLoadingThread = true;
    bool muteOnLostFocus = true;
    bool cmdLineParsed = false;
    bool isScreenSaver = false;
    bool debugKeysEnabled = false;
    bool recordingDemo = false, playingDemo = false;  // never both
    std::string demoPrefix = "lumoapp";
    std::string demoFileName = demoPrefix + ".dmo";

    // Owned parts.
    std::unique_ptr<WidgetManager> widgetManager;
    std::unique_ptr<ResourceManager> resourceManager;
    std::unique_ptr<DDInterface> ddInterface;
    std::unique_ptr<SoundManager> soundManager;
    std::unique_ptr<MusicInterface> musicInterface;
    std::unique_ptr<DemoRecorder> demoRecorder;
    std::unique_ptr<DemoPlayer> demoPlayer;
    std::unique_ptr<DemoControls> demoControls;
    std::unique_ptr<Overlays> overlays;
    std::unique_ptr<ScreenSaverMode> screenSaverMode;
    std::map<int, Dialog*> dialogMap;
    std::list<Dialog*> dialogList;  // in the order they were added
    std::map<std::string, std::wstring> stringTable;
    CritSectLock appLock;

    // Sound.
    double musicVolume = 0.5, sfxVolume = 0.75;
    int muteCount = 0, autoMuteCount = 0;

    // Life cycle.
    unsigned randSeed = 0;
    uint64_t primaryThreadId = 0;
    std::atomic<bool> shutdown{false};
    std::atomic<bool> closeRequestedElsewhere{false};
    bool exitToTop = false;
    bool initialized = false;
    bool running = false;
    bool settingsRead = false;
    bool lastShutdownWasGraceful = true;
    bool manualShutdown = false;
    std::atomic<bool> loadingThreadStarted{false};
    std::atomic<bool> loadingThreadCompleted{false};
    bool loaded = false;
    bool yieldMainThread = false;
    std::atomic<int> numLoadingThreadTasks{0}, completedLoadingThreadTasks{0};
    uint32_t constructTick = 0;

    // Window.
    std::atomic<platform::Window*> hwnd{nullptr};
    platform::Window* invisHwnd = nullptr;
    unsigned notifyGameMessage = 0;
    std::list<platform::Message> deferredMessages;
    int preferredX = -1, preferredY = -1;
    bool windowed = true;     // asked for
    bool windowedNow = true;  // what the window is
    bool windowedUnavailable = false;
    bool fullScreenUnavailable = false;
    bool forceScreenModeSwitch = false;
    bool hidden = false;
    bool active = true;
    bool minimized = false;      // as the main loop knows it
    bool sizeMinimized = false;  // as the window has just said
    bool disabled = false;
    bool hasFocus = true;
    bool mouseIn = false;
    bool ctrlDown = false, altDown = false;
    bool popupActive = false;
    bool allowMonitorPowersave = true;
    bool openingUrl = false, shutdownOnUrlOpen = false;
    std::string openingUrlText;
    uint32_t urlOpenTime = 0;
    uint32_t lastTimerTime = 0, timerStreakStart = 0;
    uint32_t lastUserInputTime = 0;

    // Display.
    Rect screenBounds;  // where the game's picture lies inside the display
    bool screenInVideoMemory = false;
    bool fullScreenFlip = true;
    int refreshRate = 100;
    bool vsyncUpdates = false;  // updates follow the refresh rate
    bool vsyncBroken = false;
    int vsyncBrokenCount = 0;
    uint32_t vsyncBrokenTestStartTick = 0;
    int vsyncBrokenTestUpdates = 0;
    bool waitForVSync = false;
    bool softVSync = true;
    bool is3DChanged = false;
    bool autoEnable3D = false;
    bool test3D = false;
    int minVidMemory3D = 6, recommendedVidMemory3D = 14;
    bool wideScreenStretch = false;
    bool wideScreenMode = true;
    bool keepWindowAspect = false;
    Ratio windowAspect{4, 3};
    std::set<MemoryImage*> memoryImages;
    std::shared_mutex pictureWork;  // shared by other threads making pictures, exclusive for changing them all
    std::map<std::pair<std::string, std::string>, SharedImage> sharedImages;
    std::atomic<bool> cleanSharedImages{false};

    // Cursors.
    int cursorNum = 0;
    Image* cursorImages[16] = {};
    std::optional<platform::NativeCursor> overrideCursor;  // takes the place of every native one
    bool customCursorsEnabled = true;
    bool customCursorDirty = false;
    std::atomic<bool> cursorThreadRunning{false};

    // Timing of updates and drawing.
    int frameTime = 10;
    int noCatchUpTime = 0;
    int updateState = 0;
    int updateAppDepth = 0;
    double updateMultiplier = 1.0;
    bool paused = false;
    int stepMode = 0;
    double updateFraction = 0;
    double updateBacklog = 0;
    uint32_t lastTimeCheck = 0;
    uint32_t startTime = 0;
    int updatesWithoutDraw = 0;
    bool drawing = false;
    bool lastDrawWasEmpty = false;
    bool hasPendingDraw = true;
    uint32_t lastDrawTick = 0;
    std::atomic<uint32_t> nextDrawTick{0};
    std::list<std::pair<int, Widget*>> safeDeleteList;

    // Statistics.
    int sleepCount = 0, updateCount = 0;
    std::atomic<int> drawCount{0};
    int drawTime = 0, screenBltTime = 0;

protected:
    void StartCursorThread();
    void StartLoadingThread();
    void WaitForLoadingThread();
    void AdvanceUpdateBacklog();
    void ProcessSafeDeleteList();

private:
    // Start-up and end.
    void InitDataFolder();
    void InitRandomNumbers();
    void InitWindowClasses();
    bool FitsDesktop() const;
    void AskAboutHardwareAcceleration();

    // Main loop: one due update, the updates that catch up with it, the end of the frame.
    struct Pace {
        bool byDisplay = false;  // the display's refresh sets the pace, not the clock
        double step = 0;         // milliseconds between updates
        float updates = 1;       // steps of 10 ms in one update
    };
    Pace GetPace() const;
    void ApplyMessages();
    void StepOnce();
    void CompleteLoading();
    void ShowWaitingBoxes();
    void FastForward();
    bool Rest(bool allowSleep);
    bool IsUpdateDue(const Pace& pace) const;
    void TestRefreshRate(uint32_t now);
    void CatchUp(const Pace& pace);
    bool EndFrame(const Pace& pace, bool allowSleep, double& slept);
    bool YieldToLoading(uint32_t start, double slept, bool allowSleep);

    // Drawing.
    bool SkipDraw();
    void Present(uint32_t start);
    void SetNextDrawTick(uint32_t start, uint32_t now);
    void RecoverDisplay();
    void CheckIdle(uint32_t now);

    // Messages: at once, then later from the queue.
    static intptr_t WindowProc(platform::Window* window, unsigned id, uintptr_t wParam, intptr_t lParam);
    intptr_t HandleMessage(const platform::Message& message);
    intptr_t DeferMessage(const platform::Message& message);
    bool IsNews(const platform::Message& message) const;  // false when the queue already says as much
    void ApplyMessage(const platform::Message& message);
    void ApplySize(const platform::Message& message);
    void ApplyActivation();
    void ApplyKeyDown(const platform::Message& message);
    void ApplyTimer(const platform::Message& message);
    void ApplyMouse(const platform::Message& message);
    void MoveMouse(int x, int y);
    void CheckOpenedUrl(uint32_t now);
    void SetMouseIn(bool in);

    std::vector<std::function<void()>> waitingBoxes;  // requested by other threads; guarded by appLock
    std::unique_ptr<platform::Instance> instance;
    bool altEnterHeld = false;
    bool redrawFailed = false;
    uint32_t lastRecoveryTick = 0;
    bool blanked = false;  // nothing moves, so that the desktop's screen saver can start
    uint32_t lastIdleCheck = 0;
};

}

extern Lumo::LumoAppBase* gLumoAppBase;  // null outside the application's lifetime
