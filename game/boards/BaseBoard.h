#pragma once
#include <memory>
#include <string>

#include "game/boards/CommonMenuWidget.h"
#include "game/boards/CursorFlight.h"
#include "game/boards/InterfaceLock.h"
#include "game/boards/LevelButtonsHandler.h"
#include "game/boards/talk/DialogButtonsHandler.h"
#include "game/shell/players/BaseStatistics.h"

class AreaHintEffect;
class DialogSequence;
class InterfaceScore;
class InterfaceTimer;
class MinigamesButtons;
class ToolTipSequenceHandler;
class TutorialSequence;
class ZoomHandler;

// Base of every screen of play: it opens with talk, teaches, pauses, and hands back to the shell exactly once.
class BaseBoard : public CommonMenuWidget, public LevelButtonsHandler, public DialogButtonsHandler {
public:
    BaseBoard(BaseApp& app, const std::string& levelFile, const std::string& tutorialFile);
    ~BaseBoard() override;

    // What kind of board it is; that names its help, and places its dialogs.
    virtual std::string GetBoardType() const { return "minigame"; }
    virtual std::string GetSubtype() const { return ""; }

    // The way in.
    void OnAttached(Lumo::WidgetManager* manager) override;
    virtual void PlayStartSequence() {}
    virtual void StartPlay() {}  // once, perhaps before a derived board has added its panels

    // Play.
    void Update() override;
    virtual bool IsReadyForInput() const { return !IsPaused(); }
    virtual bool IsUnblocked() const { return !IsPaused(); }
    bool CanUseHint() const;
    virtual bool OnUseHint() { return false; }
    void SetMinigameHint(const std::string& kind);
    virtual void OnWrongClickPenalty() {}
    void StartZoom(const Rect& source, const Rect& target, float zoomTime, float holdTime, ZoomHandler* handler);
    bool IsZooming() const;

    // Drawing, from the bottom up.
    virtual void DrawGame(Lumo::Graphics&) {}
    virtual void DrawInterface(Lumo::Graphics&) {}
    virtual void DrawEffects(Lumo::Graphics&) {}  // above the board's children, below dialogs
    virtual void DrawCursorLayer(Lumo::Graphics&) {}
    virtual void ChangeInputBlock(bool /*raise*/) {}  // while raised a dialog's backdrop stands for the game

    // Pauses count, and all must be taken back.
    void Pause() { ++pauseCount; }
    void ClosePauseDialog();
    bool IsPaused() const { return pauseCount > 0; }
    virtual void ChangeModalCount(bool /*raise*/) {}
    bool pausedByFocusLoss = false;

    // The level's buttons.
    void OnHelpButton() override {}
    void OnShopButton() override {}
    void OnLevelMapButton() override {}
    void ShowGameMenu() override {}
    void PauseOnFocusLoss() override {}

    // Talk.
    enum class DialogBackdrop { Screenshot, Dimmed, None };
    virtual void PlayDialog(int /*index*/, ToolTipSequenceHandler*, DialogBackdrop) {}
    void PlayDialogByName(const std::string& name, DialogBackdrop backdrop = DialogBackdrop::Screenshot);
    virtual void OnCharDialogFinished() {}
    virtual void OnCharDialogFrameDone(int /*dialog*/, int /*group*/, int /*frame*/) {}

    // Tutorial and help.
    void TryShowTutorial();
    virtual void OnTutorialShown() {}
    virtual void OnTutorialEvent(const std::string& /*name*/) {}
    virtual void OnTutorialFinished() {}
    bool HasEventHelp(const std::string& name, bool checkProfile) const;
    void ShowEventClue(const std::string& name, bool force = false);
    void ResetEventClue(const std::string& name);
    void ResetHelpReminder();
    void StopHelpReminder();
    bool tipsSuppressed = false;

    // The play frame. Locks are asked for here and applied by the frame.
    virtual void SetInterfaceLock(unsigned mask, bool on) { on ? requestedLocks |= mask : requestedLocks &= ~mask; }
    virtual bool IsInterfaceLocked(unsigned mask) const { return appliedLocks & mask; }
    virtual void LockHint(bool /*on*/, float /*seconds*/) {}
    virtual void SetInterfaceBlocked(bool /*on*/) {}
    unsigned requestedLocks = 0, appliedLocks = 0;
    Lumo::Widget* tutorialWidget =
        nullptr;  // skip buttons, lent by their sequences, which take them back when they die
    Lumo::Widget* dialogWidget = nullptr;

    // Dialogs over the board.
    void ShowClueDialog();
    virtual void OnClueDialogClosed() {}
    void ShowFocusRestartDialog();
    virtual void OnFocusRestartClosed() { FinishLevel(); }
    void SetTopEffects(InterfaceScore* score);
    void ShowStatsDialog();
    virtual int GetStatistic(int /*index*/) const { return 0; }
    virtual int GetShopValue(int /*index*/) const { return 0; }
    virtual void SetShopValue(int /*index*/, int /*value*/) {}

    // The way out of a won level, in this order.
    virtual bool IsWinAllowed() const { return true; }
    virtual void RunFinishActions() {}
    void StartLevelFinish();  // once
    virtual void OnLevelFinishing() {}
    virtual bool IsLevelFinished() const { return finished; }
    virtual void OnLevelWon() {}
    virtual void CreateLevelFinishedEffect() {}
    void CreateWavedFinishEffect();  // for the game's own boards; the plain one for a player who wants no eye candy
    virtual void AfterFinishEffect() {}
    virtual void ResumeThenComplete() {}
    virtual void Complete() { FinishLevel(); }
    virtual void PlayEndSequence() {}
    virtual void FinishLevel();
    void LeaveBrokenLevel();  // for a level that cannot be played: to the main menu at the next update, without a win

    virtual bool DebugKey(int key);  // Ctrl+R reads the texts and the level anew
    virtual void SaveState(const std::string& /*path*/) {}
    virtual void LoadState(const std::string& /*path*/) {}

    bool replay = false;
    LevelResult result;  // goes into the statistics when the board dies
    CursorFlight cursorFlight{app};
    AreaHintEffect& GetAreaHintEffect();

protected:
    bool endStarted = false;  // for derived boards, which begin their end once
    bool noFinishEffect = false;
    InterfaceTimer* interfaceTimer = nullptr;  // those of a derived board
    MinigamesButtons* minigameButtons = nullptr;

private:
    int pauseCount = 0;
    bool finished = false;
    bool wasShown = false;
};
