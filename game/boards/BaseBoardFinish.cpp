#include "game/boards/BaseBoard.h"
#include "game/boards/StepSeconds.h"
#include "game/boards/finish/LevelFinishedEffect.h"
#include "game/boards/finish/TimeUpEffect.h"
#include "game/boards/finish/WavedLevelFinishedEffect.h"
#include "game/boards/panels/InterfaceTimer.h"
#include "game/shell/BaseApp.h"

// The ways out of a level.

// Saved at once, so the player keeps all that he has won, however he leaves the celebration.
void BaseBoard::CountWin() {
    if (winCounted || IsTimeOver() || ending == Ending::Broken || HasHandedBack()) return;
    winCounted = true;
    if (interfaceTimer) interfaceTimer->Pause();
    WriteJournal();
    KeepScore();
    app.MarkCurrentLevelCompleted();
}

void BaseBoard::KeepScore() {
    if (scorePanel) app.Profiles->GetCurrent().score = GetScoreSheet().GetTotal();
}

void BaseBoard::StartLevelFinish() {
    stepsToTutorial = -1;
    if (finished || IsTimeOver() || ending == Ending::Broken || HasHandedBack()) return;
    CountWin();
    finishesAfterZoom = IsZooming();
    if (finishesAfterZoom) return;
    for (unsigned lock : {LockSkipButton, LockSidePanel, LockContinueButton})
        if (IsInterfaceLocked(lock)) SetInterfaceLock(lock, false);
    cursorFlight.Stop();
    OnLevelFinishing();
    finished = true;
    OnLevelWon();
}

void BaseBoard::OnLevelWon() {
    if (IsTimeOver()) return;
    if (noFinishEffect) return AfterFinishEffect();
    app.PlayEffectSound("level_win");
    if (!finishEffect) CreateLevelFinishedEffect();
    finishEffect->Start();
}

void BaseBoard::CreateLevelFinishedEffect() {
    const Point center{app.width / 2 + (IsISpy() ? 36 : 0), app.height / 2};
    finishEffect = std::make_unique<LevelFinishedEffect>(center);
}

void BaseBoard::CreateWavedFinishEffect() {
    if (app.IsEyeCandyOn()) finishEffect = WavedLevelFinishedEffect::Load("./interface/waves_finish.xml");
    if (!finishEffect) BaseBoard::CreateLevelFinishedEffect();
}

bool BaseBoard::IsFinishEffectRunning() const { return finishEffect && finishEffect->IsRunning(); }

void BaseBoard::UpdateFinish() {
    if (IsLastMoveMade()) CountWin();
    if (winCounted) KeepScore();  // more may still fall into place
    if (IsFinishEffectRunning()) {
        finishEffect->Update(cStepSeconds);
        if (!finishEffect->IsRunning()) AfterFinishEffect();
    }
    if (timeUp) timeUp->Update(cStepSeconds);
    if (ending == Ending::Broken) {
        ending = Ending::HandedBack;
        app.GoToMainMenu();
    } else if (ending == Ending::Requested && IsReadyForInput()) {
        ending = Ending::NotYet;  // a derived board may play an end of its own
        PlayEndSequence();
    }
}

void BaseBoard::ResumeThenComplete() {
    ClosePauseDialog();
    Complete();
}

void BaseBoard::Complete() {
    if (ending == Ending::NotYet && !IsTimeOver()) ending = Ending::Requested;
}

void BaseBoard::OnEndDialogFinished() {
    if (ending == Ending::Talking) ending = Ending::NotYet;
    FinishLevel();
}

void BaseBoard::FinishLevel() {
    if (IsTimeOver() || ending == Ending::Broken || HasHandedBack()) return;
    ending = Ending::HandedBack;
    ReleaseMouse();
    if (interfaceTimer) result.timeLeft = interfaceTimer->RemainingSeconds();
    result.result = LevelResult::Won;
    app.OnLevelCompleted();
}

void BaseBoard::LeaveBrokenLevel() {
    if (!HasHandedBack()) ending = Ending::Broken;
}

void BaseBoard::OnTimeOver() {
    if (winCounted || IsTimeOver()) return;
    timeUp = std::make_unique<TimeUpEffect>(IsISpy() ? Point{436, 300} : Point{app.width / 2, app.height / 2});
    app.PlayEffectSound("level_failed");
    result.result = LevelResult::TimeOver;
}
