#pragma once
#include <deque>
#include <memory>
#include <string>

#include "game/boards/CommonMenuWidget.h"
#include "game/boards/CursorFlight.h"
#include "game/boards/InterfaceLock.h"
#include "game/boards/LevelButtonsHandler.h"
#include "game/boards/aids/SequenceRelay.h"
#include "game/boards/talk/DialogButtonsHandler.h"
#include "game/shell/players/BaseStatistics.h"

class AreaHintEffect;
class BoardZoom;
class ClueDialog;
class DialogSequence;
class FocusRestartDialog;
class HelpReminder;
class InterfaceScore;
class InterfaceTimer;
class LevelFinishedEffectBase;
class MinigameInterfaceHint;
class MinigamesButtons;
class Narrator;
class ShopDialog;
class StatsDialog;
class TimeUpEffect;
class TutorialSequence;
class XmlFile;
class ZoomHandler;
struct ScoreSheet;
struct TextBlock;

// Base of every screen of play: it opens with talk, teaches, pauses, and hands back to the shell exactly once.
// BaseBoard.cpp contains its construction, updates, drawing and input; BaseBoardDialogs.cpp the pauses, and what opens
// over it; BaseBoardTalk.cpp the talk, tutorial and help; BaseBoardFinish.cpp the way out.
class BaseBoard : public CommonMenuWidget, public LevelButtonsHandler, public DialogButtonsHandler {
public:
    // Without a tutorial file the level file serves as both; without either the board has no talk and no help.
    BaseBoard(BaseApp& app, const std::string& levelFile, const std::string& tutorialFile);
    ~BaseBoard() override;

    // The kind of board, by which its help is remembered as seen and its dialogs are placed.
    virtual std::string GetBoardType() const { return "minigame"; }
    virtual std::string GetSubtype() const { return ""; }

    // The way in.
    void OnAttached(Lumo::WidgetManager* manager) override;
    void OnDetached(Lumo::WidgetManager* manager) override;
    using Widget::Resize;
    void Resize(int x, int y, int width, int height) override;
    virtual void PlayStartSequence();
    virtual void StartPlay() {}  // once, perhaps before a derived board has added its panels
    bool IsPlayStarted() const { return playStarted; }

    // Play. Update may hand back: the board then lives on to the end of the step, but has no manager.
    void Update() override;
    void SetUpdatePaused(bool paused) override;
    virtual bool HoldsMusic() const { return false; }  // its track waits until the board resumes
    void KeyDown(int key) override;
    void MouseMove(int x, int y) override;
    void MouseLeave() override;
    using Widget::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    virtual bool IsReadyForInput() const;  // no pause, talk, tutorial, help or dialog
    virtual bool IsUnblocked() const;      // no pause or dialog
    bool CanUseHint() const;               // in play: ready, and no finish effect runs
    virtual bool OnUseHint() { return false; }
    MinigameInterfaceHint& SetMinigameHint(const std::string& kind);  // "hint" or "shuffle"
    AreaHintEffect& GetAreaHintEffect() { return *areaHint; }
    virtual void OnAreaHintHidden() {}
    virtual void OnWrongClickPenalty() {}
    void StartZoom(const Rect& source, const Rect& target, float zoomTime, float holdTime, ZoomHandler* handler);
    bool IsZooming() const { return zoom != nullptr; }

    // Drawing, from the bottom up.
    void Draw(Lumo::Graphics& graphics) override;
    virtual void DrawGame(Lumo::Graphics&) {}
    virtual void DrawInterface(Lumo::Graphics&) {}
    virtual void DrawEffects(Lumo::Graphics& graphics);  // above the board's children, below dialogs
    virtual void DrawCursorLayer(Lumo::Graphics&) {}
    virtual void ChangeInputBlock(bool raise);  // hides the game's picture while a dialog's backdrop replaces it

    // Pauses nest: each must be taken back. The board adds one of its own while it lacks the focus.
    void Pause();
    void ClosePauseDialog();
    bool IsPaused() const { return pauseCount > 0; }
    int GetPauseCount() const { return pauseCount; }
    void GotFocus() override;
    void LostFocus() override;
    virtual void ChangeModalCount(bool raise);  // while raised, losing the focus does not pause
    bool pausedByWindow = false;                // the shell's pause, while the window is not the active one

    // The level's buttons.
    void OnHelpButton() override;
    void OnShopButton() override;
    void OnLevelMapButton() override;
    void OnConfirmOk() override;
    void OnConfirmCancel() override { ClosePauseDialog(); }
    void ShowGameMenu() override;
    void PauseOnFocusLoss() override;

    // Talk. A dialog waits until lessons, pauses and other dialogs are over, and no play goes on before it.
    enum class DialogBackdrop { Screenshot, Dimmed, None };
    virtual void PlayDialog(int index, ToolTipSequenceHandler* handler, DialogBackdrop backdrop);
    void PlayDialogByName(const std::string& name, DialogBackdrop backdrop = DialogBackdrop::Screenshot);
    bool IsTalking() const;  // or about to
    virtual void OnStartDialogFinished() { BaseBoard::OnCharDialogFinished(); }
    virtual void OnCharDialogFinished();  // after a dialog that was played by name
    virtual void OnCharDialogFrameDone(int /*dialog*/, int /*group*/, int /*frame*/) {}
    DialogSequence* GetDialogSequence() const { return dialogs.get(); }

    // Tutorial and help. An event's help opens by itself once for each player, and is what Help shows from then on.
    void TryShowTutorial();
    bool IsTeaching() const;
    bool IsTeachingAbout(Point place) const;  // in any of the lesson's tips
    virtual void OnTutorialShown() {}
    virtual void OnTutorialEvent(const std::string& /*name*/) {}
    virtual void OnTutorialFinished() {}
    virtual void OnHelpFinished();
    bool HasEventHelp(const std::string& name, bool checkProfile) const;
    void ShowEventClue(const std::string& name, bool force = false);  // "": the level's own help
    void ResetEventClue(const std::string& name);
    bool AreTipsWanted() const;
    void StartHelpReminder();
    bool IsHelpReminderRunning() const;
    void ResetHelpReminder();
    void StopHelpReminder();
    TutorialSequence* GetTutorial() const { return tutorial.get(); }
    TutorialSequence* GetHelp() const { return help.get(); }
    bool tipsSuppressed = false;

    // The play frame. Locks are asked for here and applied by the frame.
    virtual void SetInterfaceLock(unsigned mask, bool on) { on ? requestedLocks |= mask : requestedLocks &= ~mask; }
    virtual bool IsInterfaceLocked(unsigned mask) const { return appliedLocks & mask; }
    virtual void LockHint(bool /*on*/, float /*seconds*/) {}  // offers the skip button, charged after that time
    virtual void SetInterfaceBlocked(bool /*on*/) {}          // offers the continue button
    unsigned requestedLocks = 0, appliedLocks = 0;
    // Skip buttons, lent by their sequences, which take them back when they die.
    Lumo::Widget* tutorialWidget = nullptr;
    Lumo::Widget* dialogWidget = nullptr;

    // Dialogs over the board. One that cannot be shown counts as closed at once.
    void ShowClueDialog();
    virtual void OnClueDialogClosed() {}
    void ShowFocusRestartDialog();
    virtual void OnFocusRestartClosed() { FinishLevel(); }
    void SetTopEffects(InterfaceScore* score);
    InterfaceScore* GetScorePanel() const { return scorePanel; }
    void ShowStatsDialog();
    virtual int GetStatistic(int row) const;           // for the score sheet: hints and time that are left
    virtual int GetComingPoints() const { return 0; }  // for a move that is made, but still seen to be carried out
    ScoreSheet GetScoreSheet() const;
    virtual int GetShopValue(int /*index*/) const { return 0; }
    virtual void SetShopValue(int /*index*/, int /*value*/) {}

    // The way out of a won level, in this order.
    virtual void CatchUp() {}  // as the player leaves: what still waits for a move to be carried out counts now
    virtual bool IsLastMoveMade() const { return false; }  // the win counts from here on; all that follows celebrates
    virtual void WriteJournal() {}                         // what the level adds to it; saved with the win
    virtual bool IsWinAllowed() const { return true; }
    virtual void RunFinishActions() {}
    void StartLevelFinish();  // only once; a running zoom ends first
    virtual void OnLevelFinishing() {}
    virtual bool IsLevelFinished() const { return finished; }
    virtual void OnLevelWon();
    virtual void CreateLevelFinishedEffect();
    void CreateWavedFinishEffect();  // for the game's own boards; players without eye candy get the plain one
    bool IsFinishEffectRunning() const;
    virtual void AfterFinishEffect() {}  // leads to Complete, at once or through ShowStatsDialog
    virtual void ResumeThenComplete();
    virtual void Complete();  // the end is played as soon as the board is ready for input
    virtual void PlayEndSequence();
    virtual void FinishLevel();
    bool HasHandedBack() const { return ending == Ending::HandedBack; }

    // Other ways out, without a win.
    void LeaveBrokenLevel();    // for a level that cannot be played: to the main menu at the next update
    virtual void OnTimeOver();  // a notice, and a click leads to the map; the clock never calls it
    bool IsTimeOver() const { return timeUp != nullptr; }

    virtual bool DebugKey(int key);  // Ctrl+R reads the texts and the level anew
    virtual void SaveState(const std::string& /*path*/) {}
    virtual void LoadState(const std::string& /*path*/) {}

    bool replay = false;  // only its talk is played
    LevelResult result;   // goes into the statistics when the board dies
    CursorFlight cursorFlight{app};

protected:
    bool endStarted = false;  // for derived boards, which must begin their end only once
    bool noFinishEffect = false;
    InterfaceTimer* interfaceTimer = nullptr;     // a derived board's, which steps and draws it
    MinigamesButtons* minigameButtons = nullptr;  // a derived board's; they become its child when it is attached
    std::unique_ptr<LevelFinishedEffectBase> finishEffect;

private:
    enum class Ending { NotYet, Requested, Talking, Broken, HandedBack };
    struct Talk {
        bool operator==(const Talk&) const = default;

        int index = 0;
        ToolTipSequenceHandler* handler = nullptr;
        DialogBackdrop backdrop = DialogBackdrop::None;
    };

    void LoadTalk(XmlFile& file);
    void LoadTutorials(XmlFile& file);
    void UpdateTips();
    void PlayNextTalk();
    bool CanTalk() const;
    void CountWin();
    void KeepScore();
    void UpdateFinish();
    void UpdateZoom();
    void ReleaseMouse();
    void RemoveSequences();
    void RemoveDialogs();
    void SetPausedWithoutFocus(bool paused);
    bool IsDialogShown() const;
    bool CanLeave() const;
    bool IsISpy() const { return GetBoardType() == "ispy"; }
    std::string GetHelpKey(const std::string& event) const;
    void OnEndDialogFinished();

    SequenceRelay startRelay{[this] { OnStartDialogFinished(); }};
    SequenceRelay namedRelay{[this] { OnCharDialogFinished(); },
                             [this](int dialog, int group, int frame) { OnCharDialogFrameDone(dialog, group, frame); }};
    SequenceRelay endRelay{[this] { OnEndDialogFinished(); }};
    SequenceRelay tutorialRelay{[this] { OnTutorialFinished(); }};
    SequenceRelay helpRelay{[this] { OnHelpFinished(); }};

    Ending ending = Ending::NotYet;
    bool wasShown = false, playStarted = false, winCounted = false, finished = false;
    bool finishesAfterZoom = false;
    bool pausedWithoutFocus = false;
    int pauseCount = 0, modalCount = 0, hideGameCount = 0;
    int stepsToTutorial = 0;  // below 0: no tutorial will come

    std::unique_ptr<DialogSequence> dialogs;
    std::deque<Talk> waitingTalks;
    Talk lastTalk;
    std::unique_ptr<TutorialSequence> tutorial, help;
    std::unique_ptr<HelpReminder> helpReminder;
    std::unique_ptr<Narrator> narrator;
    std::unique_ptr<TextBlock> goalText;
    std::unique_ptr<AreaHintEffect> areaHint;
    std::unique_ptr<MinigameInterfaceHint> minigameHint;
    std::unique_ptr<BoardZoom> zoom;
    std::unique_ptr<TimeUpEffect> timeUp;
    std::unique_ptr<Lumo::Widget> effectsLayer;
    std::unique_ptr<ClueDialog> clueDialog;
    std::unique_ptr<StatsDialog> statsDialog;
    std::unique_ptr<FocusRestartDialog> restartDialog;
    std::unique_ptr<ShopDialog> shopDialog;
    InterfaceScore* scorePanel = nullptr;
};
