#include "game/frame/minigame/K7MinigameBoard.h"

#include "game/boards/AreaHintEffect.h"
#include "game/frame/buttons/RechargeSkipButton.h"
#include "game/frame/hints/HintEffects.h"
#include "game/frame/hints/SmallHintShower.h"
#include "game/frame/minigame/K7ProgressHintButton.h"
#include "game/frame/panels/K7Goal.h"
#include "game/frame/sphere/MagicWandCounter.h"
#include "game/shell/BaseApp.h"

K7MinigameBoard::K7MinigameBoard(BaseApp& app, const std::string& storyFile)
    : K7PuzzleBoard(app, storyFile, "minigame"), goal(std::make_unique<K7Goal>(app)) {
    GetAreaHintEffect().SetDuration(4);
}

K7MinigameBoard::~K7MinigameBoard() = default;

void K7MinigameBoard::LoadPanels(XmlFile& game, XmlFile& interfaceFile) {
    smallHints = std::make_unique<ispy::SmallHintShower>(app, interfaceFile.GetChild("SmallHints"));
    hintButton = std::make_unique<K7ProgressHintButton>(app, interfaceFile, this, *this);
    goal->Load(interfaceFile, ReadLocalizedAttribute(*app.TextTable, game.GetChild("Goal"), "id"));
    AddWidget(goal.get());
    AddWidget(hintButton.get());
    LoadRecharge(game.GetChild("Recharge"));
}

void K7MinigameBoard::LoadRecharge(const XmlNode& element) {
    skipButton->Restart(element.GetFloat("skip"));
    skipButton->skipAllowed = !element.GetBool("noskip");
    hintButton->SetRechargeTime(element.GetFloat("hint"));
    continueAfterSolve = element.GetBool("continue");
}

void K7MinigameBoard::StartPlay() {
    K7PuzzleBoard::StartPlay();
    if (skipButton->skipAllowed) LockHint(true, 0);
    goal->flightHeld = false;
}

void K7MinigameBoard::UpdatePartial(float steps) {
    smallHints->Update(steps * 0.01f);
    K7PuzzleBoard::UpdatePartial(steps);
}

void K7MinigameBoard::DrawInterface(Lumo::Graphics& graphics) {
    smallHints->Draw(graphics);
    K7PuzzleBoard::DrawInterface(graphics);
}

void K7MinigameBoard::EnableHintButton(bool enable) {
    hintButton->SetDisabled(!enable);
    if (!enable) hintButton->sparks.Stop();
}

HintEffects& K7MinigameBoard::StartHint() {
    EnableHintButton(false);
    hint = std::make_unique<HintEffects>(*hintEffects);
    return *hint;
}

void K7MinigameBoard::UpdateHint(float seconds) {
    if (!hint) return;
    hint->Update(seconds);
    if (hint->IsRunning()) return;
    hint.reset();
    OnHintFinished();
}

void K7MinigameBoard::DrawEffects(Lumo::Graphics& graphics) {
    K7PuzzleBoard::DrawEffects(graphics);
    if (hint && !solved) hint->Draw(graphics);
    DrawDebugOverlay(graphics);
}

void K7MinigameBoard::OnHintFinished() {
    EnableHintButton(true);
    hintButton->Recharge();
}

void K7MinigameBoard::LockHint(bool on, float seconds) {
    if (on) skipButton->Restart(seconds);
    SetInterfaceLock(LockSkipButton, on);
}

void K7MinigameBoard::OnInterfaceCommand(int id) {
    if (id == CommandSkip) continueAfterSolve = false;
    if (id == CommandContinue) SetInterfaceBlocked(false);
    K7PuzzleBoard::OnInterfaceCommand(id);
}

void K7MinigameBoard::OnLevelWon() {
    K7PuzzleBoard::OnLevelWon();
    wandCounter->queue.Silence();
}
