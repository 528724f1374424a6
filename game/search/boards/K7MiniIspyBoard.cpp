#include "game/search/boards/K7MiniIspyBoard.h"

#include "game/frame/buttons/IFaceButton.h"
#include "game/frame/buttons/RechargeSkipButton.h"
#include "game/frame/minigame/K7ProgressHintButton.h"
#include "game/frame/panels/K7Goal.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/search/hints/K7ShowObjectHint.h"
#include "game/search/tasks/K7TaskShower.h"
#include "game/shell/BaseApp.h"

K7MiniIspyBoard::K7MiniIspyBoard(BaseApp& app, const std::string& storyFile) : K7ISpyBoard(app, storyFile) {}

K7MiniIspyBoard::~K7MiniIspyBoard() = default;

// Loading.

void K7MiniIspyBoard::LoadBoardXml(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile) {
    K7ISpyBoard::LoadBoardXml(kind, meta, interfaceFile);
    if (sidePanel) sidePanel->SetVisible(true);
    const XmlNode recharge = meta.GetChild("Recharge");
    skipTime = recharge.GetFloat("skip");
    skipButton->Restart(skipTime);
    skipButton->skipAllowed = recharge.IsValid() && !recharge.GetBool("noskip");
    continueAfterDone = recharge.GetBool("continue");
}

std::unique_ptr<K7TaskShowerBase> K7MiniIspyBoard::CreateTaskPanel(const std::string&, const XmlNode& element) {
    return std::make_unique<K7TaskShower>(*play, element);
}

void K7MiniIspyBoard::LoadHints(XmlFile&, XmlFile& interfaceFile) {
    progressButton = std::make_unique<K7ProgressHintButton>(app, interfaceFile, this, *this);
}

// The course of play.

void K7MiniIspyBoard::AddPanels() {
    AddWidget(goal.get());
    AddWidget(progressButton.get());
}

void K7MiniIspyBoard::StartPlay() {
    K7ISpyBoard::StartPlay();
    // The interface file's mask is that of the larger frame, with its flask.
    const RenderTarget frame = RenderTarget::Create(app.width, app.height);
    K7InterfaceElements::Draw(*frame.context);
    play->sceneMask = frame.image;
    if (skipButton->skipAllowed) K7ISpyBoard::LockHint(true, 0);
}

void K7MiniIspyBoard::UpdatePartial(float steps) {
    K7ISpyBoard::UpdatePartial(steps);
    if (progressButton->hintRunning && !play->GetActiveHint()) OnHintFinished();
}

// The unseen list takes the goal's place whenever something is found.
void K7MiniIspyBoard::Draw(Lumo::Graphics& graphics) {
    goal->visible = true;
    K7ISpyBoard::Draw(graphics);
}

// A close-up that can be skipped borrows the button.
void K7MiniIspyBoard::LockHint(bool on, float seconds) {
    skipsCloseUp = on;
    K7ISpyBoard::LockHint(on || (skipButton->skipAllowed && !allFound), on ? seconds : skipTime);
}

void K7MiniIspyBoard::Skip() {
    if (skipsCloseUp) K7ISpyBoard::Skip();
    else allFound |= skipButton->skipAllowed;
}

void K7MiniIspyBoard::CheckLevelDone() {
    if (endStarted || !IsAtRest()) return;
    endStarted = true;
    K7ISpyBoard::LockHint(false, 0);
    RunFinishActions();
    const bool canContinue = continueButton->id == CommandContinue && continueButton->width > 0;
    if (continueAfterDone && canContinue) SetInterfaceBlocked(true);
    else ButtonReleased(CommandContinue);
}

void K7MiniIspyBoard::ButtonReleased(int id) {
    if (id != CommandContinue || !endStarted) return K7ISpyBoard::ButtonReleased(id);
    SetInterfaceBlocked(false);
    app.Factory->HasNextPart(app.GetCurrentLevelName()) ? Complete() : StartLevelFinish();
}

// Hints.

void K7MiniIspyBoard::OnHintRequested(const std::string&) {
    ispy::Object* target = TakesHints() ? play->GetHintTarget() : nullptr;
    if (!target) return;
    if (target->RefusesHints()) {
        ExplainRefusal(*target);
    } else if (target->CurrentStateLayer()) {
        play->InstallHint<K7ShowObjectHint>(*target, *hintEffects);
        progressButton->hintRunning = true;
        progressButton->SetDisabled(true);
        ++result.hintsUsed;
    }
}

void K7MiniIspyBoard::OnHintFinished() {
    progressButton->hintRunning = false;
    progressButton->Recharge();
}
