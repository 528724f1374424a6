#pragma once
#include <array>
#include <atomic>
#include <memory>
#include <string>
#include <vector>

#include "audio/AbstractSoundSystem.h"
#include "audio/music/MusicChannels.h"
#include "framework/app/LumoAppBase.h"
#include "framework/display/Color.h"
#include "framework/ui/fonts/ImageFont.h"
#include "game/graphic/nodes/AnimatedImageGraphic.h"
#include "game/ispy/SceneServices.h"
#include "game/shell/levels/LevelFactory.h"
#include "game/shell/levels/LevelLoader.h"
#include "game/shell/players/AppLog.h"
#include "game/shell/players/BaseStatistics.h"
#include "game/shell/players/GameProfiles.h"
#include "game/shell/screens/ButtonParams.h"
#include "game/shell/screens/CharFrameImages.h"
#include "game/shell/screens/CursorWidget.h"
#include "game/shell/texts/FontLibrary.h"
#include "game/shell/texts/Fonts.h"
#include "game/shell/texts/LevelNames.h"
#include "game/shell/texts/Texts.h"
#include "game/shell/transition/BoardSwitchEffectBase.h"

class BaseBoard;

// The game as an application: it shows one screen at a time, finds the next one by name, and owns what all screens use.
// BaseApp.cpp holds start, end, fonts and sound; BoardSwitching.cpp how one screen follows another; SceneFlow.cpp which
// one comes next, and the player's options; SceneServices.cpp what scenes ask for; WindowServices.cpp window, cursor
// and keys.
class BaseApp : public Lumo::LumoAppBase, public ispy::SceneServices {
public:
    explicit BaseApp(const std::string& commandLine);
    ~BaseApp() override;

    // Start and end.
    virtual void SetProductInfo();
    virtual void LoadConfig();
    void Init() override;
    virtual void CheckVideoMode();
    virtual std::unique_ptr<AbstractSoundSystem> CreateSoundSystem();
    virtual std::unique_ptr<LevelFactory> CreateLevelFactory();
    void LoadingThreadCompleted() override;
    void UpdateFrames() override;
    void ShutdownHook() override;

    // The next screen, by name. The current player's progress is saved first.
    virtual void SwitchToBoard(const std::string& name, bool replay);
    virtual void SwitchToBoardDirect(const std::string& name, bool replay, bool afterMovie);
    virtual void SwitchToBoardFromMenu(const std::string& name, bool replay, bool afterMovie);
    virtual void GoToMainMenu();
    virtual void ContinueGame();
    virtual void GoToFtRoom() { SwitchToBoard("FT_ROOM", false); }
    virtual void GoToMinigames() { SwitchToBoard("Minigames Board", false); }
    virtual void ReturnToLevelMap() { GoToLevelMap(); }
    void GoToLevelMap();
    void RestartLevel() { SwitchToBoard(CurrentLevelName, false); }
    void StartLevelFromMap(const std::string& name, bool replay);

    // The next screen's board.
    virtual void ShowBoard(const std::string& name, bool replay, Board board = nullptr);  // null: it is built at once
    void ShowLoadedBoard(unsigned request);  // does nothing if the player has gone elsewhere
    void StartLevelNow(const std::string& name);
    void ShowScreen(Board screen);
    virtual Board CreateLevelListScreen();
    virtual Board CreateLevelMapBoard();
    virtual Board StartFirstLevel();

    // The level being played.
    virtual void OnLevelCompleted();
    void MarkCurrentLevelCompleted();
    void TellSaveFailure();  // to the player, once
    void SaveLevelState();   // levels cannot be left half finished: writes an empty file, for the type "ISpy" alone
    void LoadLevelState();   // reads nothing from it
    BaseBoard* GetCurrentBaseBoard() const;
    std::string GetCurrentLevelName() const { return CurrentLevelName; }
    std::string GetCurrentBoardName() const { return CurrentBoardName; }
    std::string GetNextPartName(const std::string& level) const { return Factory->GetNextPart(level); }

    // The journal between levels.
    void ShowJournal() override {}
    virtual bool IsJournalShown() { return false; }
    void HideJournal() override {}
    virtual bool IsJournalOpen() { return IsJournalShown(); }

    // Fonts and texts. The default font replaces one that cannot be loaded.
    Lumo::Ref<Lumo::ImageFont> GetCachedFont(const std::string& path);            // shared: don't change it
    Lumo::Ref<Lumo::ImageFont> LoadCachedFont(const std::string& path) override;  // a copy
    // ":loc_lvl:LEVEL", ":lvl:TEXT" or a text's id
    std::string ExpandLevelPlaceholders(const std::string& reference) override;
    std::string GetText(const std::string& id) const override;

    // For scenes; without a board on the screen nothing happens.
    void Teach(const std::string& lesson) override;
    void Talk(const std::string& dialog) override;
    void Zoom(const Rect& source, const Rect& target, float seconds, float holdSeconds, ZoomHandler* handler) override;
    void OfferSkip(bool on, float seconds) override;
    bool Cover(Lumo::Widget& widget) override;
    void PinCursor(bool on) override;
    void ExtendJournal(float level, float subLevel) override;
    void WarnInLog(const std::string& problem) override;
    Color GetCloseUpBackdrop() const override { return SubLocationColor; }

    // Options.
    void SetEyeCandies(bool on);  // for all players
    void SetTips(bool on);
    virtual bool IsWideScreen() { return wideScreenMode; }
    virtual void SetWideScreen(bool on);
    using LumoAppBase::SwitchScreenMode;
    void SwitchScreenMode(bool toWindow) override;
    void ScreenModeUnavailable() override;
    void SetMusicVolume(double volume) override;

    // Sound.
    virtual void SilenceLevelSounds() {}  // calls nest
    virtual void RestoreLevelSounds() {}
    bool LoadEffectSound(const std::string& path, const std::string& name) override {
        return Sounds->LoadSound(path, name);
    }
    void PlayEffectSound(const std::string& name) override { Sounds->Play(name); }
    bool IsEyeCandyOn() const override { return !Profiles || !Profiles->GetCurrent().eyeCandyOff; }

    // Window, cursor and keys.
    void GotFocus() override;
    void LostFocus() override;
    void SetCursor(int number) override;  // 16: something is carried
    bool OverrideWindowProc(platform::Window* window, unsigned id, uintptr_t wParam, intptr_t lParam,
                            intptr_t& result) override;
    bool DebugKeyDown(int key) override;
    void SaveScreenshot();
    static void UpdateGraphicsEffectors(const std::vector<Lumo::Ref<graphic::Graphic>>& nodes, float seconds);

    // From the command line.
    bool DeveloperMode = false;  // starts with the level list; no player is saved
    enum Cheat { CheatByOption = 1, CheatByName = 2 };
    std::atomic<int> CheatMode = 0;  // changes with the player, and is read by boards under construction
    bool NoLogo = false;

    // What all screens use.
    std::unique_ptr<Texts> TextTable;
    LevelNames LevelNameTable;
    std::unique_ptr<LevelFactory> Factory;
    std::unique_ptr<GameProfiles> Profiles;
    std::unique_ptr<LevelLoader> Loader;
    std::unique_ptr<BaseStatistics> Stats;
    std::unique_ptr<AppLog> Log;
    std::unique_ptr<MusicChannels> Music;
    std::unique_ptr<AbstractSoundSystem> Sounds;
    Lumo::Ref<Lumo::ImageFont> Font8, DefaultFont, Font16, Font16b;
    std::unique_ptr<Fonts> FontTable;
    std::unique_ptr<ButtonParams> Buttons;
    std::unique_ptr<CharFrameImages> CharDialogImages;
    Lumo::Ref<Lumo::DDImage> DialogImage, DialogButtonImage, TooltipArrowImage, TooltipArrowVerticalImage;
    std::unique_ptr<CursorWidget> Cursor;
    Lumo::Ref<graphic::Graphic> CursorTransferAnimation;
    std::unique_ptr<BoardSwitchEffectBase> SwitchEffect;  // null: screens change at once

    // Present state.
    Lumo::Widget* CurrentScreen = nullptr;  // in the widget tree; deleted some time after leaving it
    std::string Title;
    std::string ReturnScreen;  // where a completed level leads instead of the next one
    int CursorPinCount = 0;    // above 0 a board moves the cursor, and the mouse does nothing
    int RequestedCursor = 0;
    bool ScreenModeChanged = false;  // the options dialog clears it

    // From the game's data.
    Color GlobalTint = Color::White;        // of interface pictures
    Color SubLocationColor = Color::Black;  // over the scene behind a close-up
    float WindowAnimationTime = 0.5f;       // seconds a window slides
    std::string LevelMapName = "LEVEL MAP";

protected:
    std::unique_ptr<Lumo::SoundManager> CreateSoundManager(platform::Window* window) override;
    std::unique_ptr<Lumo::MusicInterface> CreateMusicInterface(platform::Window* window) override;
    void NameProduct(const std::string& series, const std::string& name, const std::string& version,
                     const std::string& key);
    static bool IsFixedScreen(const std::string& name);  // built whenever it is shown, without the loader
    bool HasToldStory(const std::string& level) const;   // whether it is the closing film, seen to its end

    std::string CurrentLevelName;
    std::string CurrentBoardName;

private:
    void LoadFontsAndPictures();
    void LoadGlobals();
    void LoadCursors();
    void Present(const std::string& name, Board board);
    void LetMusicWaitFor(const Lumo::Widget* screen);
    void LeaveFailedBoard(const std::string& name);
    void PreloadNextLevel();
    std::string GetLevelStatePath();

    FontLibrary FontCache;
    std::vector<Lumo::Ref<Lumo::DDImage>> cursorPictures;
};

extern BaseApp* gBaseApp;  // null outside the application's lifetime
