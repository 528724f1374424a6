#include <algorithm>

#include "game/boards/BaseBoard.h"
#include "game/boards/aids/HelpReminder.h"
#include "game/boards/dialogs/ClueDialog.h"
#include "game/boards/dialogs/FocusRestartDialog.h"
#include "game/boards/dialogs/ShopDialog.h"
#include "game/boards/dialogs/StatsDialog.h"
#include "game/boards/panels/InterfaceScore.h"
#include "game/boards/panels/InterfaceTimer.h"
#include "game/boards/panels/MinigameInterfaceHint.h"
#include "game/boards/panels/ScoreSheet.h"
#include "game/boards/talk/DialogSequence.h"
#include "game/menus/GameMenuBoard.h"
#include "game/menus/dialogs/ConfirmDialog.h"
#include "game/shell/BaseApp.h"

// Pauses, and what opens over a board.

void BaseBoard::Pause() {
    ReleaseMouse();
    if (pauseCount++ == 0 && interfaceTimer) interfaceTimer->Pause();
}

void BaseBoard::ClosePauseDialog() {
    if (pauseCount == 0) return;
    if (--pauseCount == 0 && interfaceTimer) interfaceTimer->Resume();
}

void BaseBoard::SetPausedWithoutFocus(bool paused) {
    if (std::exchange(pausedWithoutFocus, paused) == paused) return;
    paused ? Pause() : ClosePauseDialog();
}

void BaseBoard::LostFocus() {
    if (modalCount > 0) return;
    if (manager && hasFocus) SetPausedWithoutFocus(true);
    Widget::LostFocus();
}

void BaseBoard::GotFocus() {
    Widget::GotFocus();
    // A transition or a dialog that ends under the pause menu must not resume the game.
    if (GameMenuBoard* menu = GameMenuBoard::GetOpen(); menu && !menu->IsClosing()) return manager->SetFocus(menu);
    SetPausedWithoutFocus(false);
    if (modalCount == 0 && finished && !IsFinishEffectRunning()) BaseBoard::Complete();
}

void BaseBoard::ChangeModalCount(bool raise) { modalCount = std::max(modalCount + (raise ? 1 : -1), 0); }

static bool IsShown(const Lumo::Widget* dialog) { return dialog && dialog->parent; }

bool BaseBoard::IsDialogShown() const {
    return IsShown(clueDialog.get()) || IsShown(statsDialog.get()) || IsShown(restartDialog.get());
}

bool BaseBoard::IsUnblocked() const { return !IsPaused() && !IsDialogShown(); }

bool BaseBoard::CanTalk() const {
    return BaseBoard::IsUnblocked() && !(dialogs && dialogs->IsPlaying()) && !IsTeaching() && ending != Ending::Broken;
}

bool BaseBoard::IsReadyForInput() const { return CanTalk() && waitingTalks.empty(); }

bool BaseBoard::CanUseHint() const { return IsReadyForInput() && !IsFinishEffectRunning(); }

// The pauses for a lost focus don't count: that is when the menu opens by itself.
bool BaseBoard::CanLeave() const {
    const bool isOnlyUnfocused = IsPaused() && pauseCount == int(pausedWithoutFocus) + int(pausedByWindow) &&
                                 !IsDialogShown() && !IsTalking() && !IsTeaching();
    return manager && (IsReadyForInput() || isOnlyUnfocused) && !IsLevelFinished() && ending == Ending::NotYet;
}

void BaseBoard::ShowGameMenu() {
    if (CanLeave()) GameMenuBoard::Open(app, "interface/game_menu.xml");
}

void BaseBoard::PauseOnFocusLoss() {
    if (!IsTimeOver()) ShowGameMenu();
}

void BaseBoard::OnLevelMapButton() {
    if (IsPaused() || !CanLeave()) return;
    app.SaveLevelState();
    Pause();
    auto* question = new ConfirmDialog(app, "interface/confirm_progress.xml", this);
    question->Resize(0, 0, width, height);
    manager->AddWidget(question);
}

void BaseBoard::OnConfirmOk() {
    ClosePauseDialog();
    app.GoToLevelMap();
}

// The previous dialog may still be running code: closing it can open the next one.
template <class Dialog, class... Arguments>
static void RenewDialog(std::unique_ptr<Dialog>& dialog, BaseApp& app, Arguments&&... arguments) {
    app.SafeDeleteWidget(dialog.release());
    dialog = std::make_unique<Dialog>(app, std::forward<Arguments>(arguments)...);
}

void BaseBoard::OnShopButton() {
    if (IsPaused() || !CanLeave() || IsShown(shopDialog.get())) return;
    RenewDialog(shopDialog, app, *this, "interface/shop.xml");
    Pause();
    shopDialog->SetPosition({IsISpy() ? 190 : 223, 24});
    shopDialog->Show(manager, [this] { ClosePauseDialog(); });
}

void BaseBoard::ShowClueDialog() {
    if (!clueDialog) return OnClueDialogClosed();
    if (IsShown(clueDialog.get())) return;
    Pause();
    clueDialog->SetPosition({IsISpy() ? 281 : 242, 100});
    clueDialog->Show(manager, [this] {
        ClosePauseDialog();
        OnClueDialogClosed();
    });
}

void BaseBoard::ShowFocusRestartDialog() {
    if (IsShown(restartDialog.get())) return;
    RenewDialog(restartDialog, app, "interface/focus_restart_dialog.xml");
    Pause();
    restartDialog->Show(manager, [this] {
        ClosePauseDialog();
        OnFocusRestartClosed();
    });
}

void BaseBoard::SetTopEffects(InterfaceScore* score) {
    helpReminder->MarkTime(interfaceTimer);
    scorePanel = score;
}

void BaseBoard::ShowStatsDialog() {
    if (IsTimeOver() || IsShown(statsDialog.get())) return;
    RenewDialog(statsDialog, app, *this, "interface/stats.xml");
    Pause();
    statsDialog->SetPosition({IsISpy() ? 264 : 223, 24});
    statsDialog->Show(manager, [this] {
        if (manager) manager->SetFocus(this);
        ResumeThenComplete();
    });
}

int BaseBoard::GetStatistic(int row) const {
    constexpr int64_t pointsPerSecond = 10;
    if (row == 0 && minigameHint) return minigameHint->GetCount();
    if (row != ScoreSheet::TimeRow || !interfaceTimer) return 0;
    return LimitScore(interfaceTimer->RemainingSeconds() * pointsPerSecond);
}

ScoreSheet BaseBoard::GetScoreSheet() const {
    ScoreSheet sheet{.start = scorePanel ? LimitScore(int64_t(scorePanel->GetScore()) + GetComingPoints()) : 0,
                     .relaxed = app.Profiles->GetCurrent().relaxed};
    for (size_t row = 0; row < sheet.values.size(); ++row) sheet.values[row] = GetStatistic(int(row));
    return sheet;
}

void BaseBoard::RemoveDialogs() {
    GameMenuBoard::CloseGlobal();
    ConfirmDialog::DismissQuestionsOf(*this);
    for (Lumo::Widget* dialog : std::initializer_list<Lumo::Widget*>{clueDialog.get(), statsDialog.get(),
                                                                     restartDialog.get(), shopDialog.get()})
        manager->RemoveWidget(dialog);
}
