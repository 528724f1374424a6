#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/BaseBoard.h"
#include "game/boards/StepSeconds.h"
#include "game/boards/aids/HelpReminder.h"
#include "game/boards/panels/InterfaceTimer.h"
#include "game/boards/talk/DialogSequence.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/graphic/Numbers.h"
#include "game/shell/BaseApp.h"

// Talk.

void BaseBoard::LoadTalk(XmlFile& file) {
    if (!file.HasChild("Characters")) return;
    dialogs = std::make_unique<DialogSequence>(app);
    dialogs->buttonsHandler = this;
    dialogs->InitCharacters(file.GetChild("Characters"));
    for (XmlNode dialog = file.GetChild("Dialog").GetChild("Sequence"); dialog.IsValid(); dialog.Next())
        dialogs->LoadDialog(dialog);
    if (file.HasChild("Dialog")) return;
    for (const char* suffix : {"_BEGIN", "_END"}) dialogs->LoadFromStory(app.Factory->LastRequested + suffix);
}

static constexpr int cNoDialog = -1;

static bool DialogNameHolds(const DialogSequence& dialogs, int index, const char* mark) {
    return dialogs.GetDialogName(index).find(mark) != std::string::npos;
}

static int FindStartDialog(const DialogSequence* dialogs, const std::string& boardName) {
    if (!dialogs || dialogs->GetDialogCount() == 0) return cNoDialog;
    return DialogNameHolds(*dialogs, 0, "_END") ? dialogs->FindDialog(boardName + "_START") : 0;
}

static int FindEndDialog(const DialogSequence* dialogs, const std::string& boardName) {
    const int count = dialogs ? dialogs->GetDialogCount() : 0;
    bool hasEnd = false;
    for (int index = 0; index < count; ++index) hasEnd |= DialogNameHolds(*dialogs, index, "_END");
    if (!hasEnd) return cNoDialog;
    if (count == 1 || dialogs->GetDialogName(0).ends_with("_END")) return 0;
    return DialogNameHolds(*dialogs, 1, "_START") ? dialogs->FindDialog(boardName + "_END") : 1;
}

void BaseBoard::PlayStartSequence() {
    const int index = FindStartDialog(dialogs.get(), app.GetCurrentBoardName());
    if (index == cNoDialog) OnStartDialogFinished();
    else PlayDialog(index, &startRelay, DialogBackdrop::Screenshot);
}

void BaseBoard::PlayEndSequence() {
    BaseBoard::Complete();
    if (ending != Ending::Requested || !IsReadyForInput()) return;
    ending = Ending::Talking;
    const int index = FindEndDialog(dialogs.get(), app.GetCurrentBoardName());
    if (index == cNoDialog) OnEndDialogFinished();
    else PlayDialog(index, &endRelay, DialogBackdrop::Screenshot);
}

// What is asked for again before it is over is heard only once.
void BaseBoard::PlayDialog(int index, ToolTipSequenceHandler* handler, DialogBackdrop backdrop) {
    const Talk talk{index, handler, backdrop};
    const bool isPlaying = dialogs && dialogs->IsPlaying() && talk == lastTalk;
    if (isPlaying || std::ranges::count(waitingTalks, talk) > 0) return;
    waitingTalks.push_back(talk);
    PlayNextTalk();
}

void BaseBoard::PlayNextTalk() {
    if (HasHandedBack()) waitingTalks.clear();  // the board goes before anyone could hear it out
    if (waitingTalks.empty() || !CanTalk()) return;
    const auto [index, handler, backdrop] = lastTalk = waitingTalks.front();
    waitingTalks.pop_front();
    const bool plays = dialogs && dialogs->Play(manager, index, handler, backdrop == DialogBackdrop::Screenshot,
                                                backdrop == DialogBackdrop::Dimmed);
    if (!plays && handler) handler->OnSequenceFinished(index);
}

void BaseBoard::PlayDialogByName(const std::string& name, DialogBackdrop backdrop) {
    if (!dialogs) return;
    const int index = dialogs->LoadFromStory(name);
    if (index == cNoDialog) TellProblem("the story", "it has no dialog \"" + name + "\"");
    else PlayDialog(index, &namedRelay, backdrop);
}

bool BaseBoard::IsTalking() const { return !waitingTalks.empty() || (dialogs && dialogs->IsPlaying()); }

void BaseBoard::OnCharDialogFinished() {
    if (replay) BaseBoard::Complete();
    else if (!std::exchange(playStarted, true)) StartPlay();
}

// Tutorial and help.

static constexpr int cUsualTutorialSteps = 200;

void BaseBoard::LoadTutorials(XmlFile& file) {
    if (!file.IsLoaded()) return;
    const XmlNode element = file.GetChild("Tutorial");
    tutorial = TutorialSequence::FromElement(app, element);
    help = TutorialSequence::FromElement(app, file.GetChild("Help"));
    stepsToTutorial =
        element.HasAttribute("delay") ? RoundToInt(element.GetFloat("delay") / cStepSeconds) : cUsualTutorialSteps;
}

void BaseBoard::UpdateTips() {
    if (helpReminder->IsDue(interfaceTimer)) StartHelpReminder();
    PlayNextTalk();
    if (stepsToTutorial < 0 || ending != Ending::NotYet || !IsReadyForInput() || --stepsToTutorial > 0) return;
    stepsToTutorial = -1;
    TryShowTutorial();
}

bool BaseBoard::AreTipsWanted() const { return !tipsSuppressed && !app.Profiles->GetCurrent().tipsOff; }

void BaseBoard::TryShowTutorial() {
    if (!IsReadyForInput()) stepsToTutorial = cUsualTutorialSteps;
    else if (tutorial && AreTipsWanted() && tutorial->Play(0, manager, &tutorialRelay)) OnTutorialShown();
    else OnTutorialFinished();
}

// True until the sequence has reported its end.
bool BaseBoard::IsTeaching() const { return (tutorial && tutorial->parent) || (help && help->parent); }

bool BaseBoard::IsTeachingAbout(Point place) const {
    return (tutorial && tutorial->PointsAt(place)) || (help && help->PointsAt(place));
}

void BaseBoard::OnHelpButton() {
    if (!CanUseHint()) return;
    if (!IsHelpReminderRunning()) ++result.helpPressed;
    ResetHelpReminder();
    if (help && help->Play(0, manager, &helpRelay) && interfaceTimer) interfaceTimer->Pause();
}

void BaseBoard::OnHelpFinished() {
    if (interfaceTimer) interfaceTimer->Resume();
}

std::string BaseBoard::GetHelpKey(const std::string& event) const {
    const Lesson* lesson = help ? help->FindLesson(event) : nullptr;
    return GetBoardType() + (lesson && lesson->useSubtype ? GetSubtype() : "") + event;
}

bool BaseBoard::HasEventHelp(const std::string& name, bool checkProfile) const {
    return help && help->FindLesson(name) && !(checkProfile && app.Profiles->GetCurrent().IsHelpSeen(GetHelpKey(name)));
}

void BaseBoard::ShowEventClue(const std::string& name, bool force) {
    if (!help) return;
    PlayerProfile& player = app.Profiles->GetCurrent();
    const Lesson* lesson = help->FindLesson(name);
    const bool seen = player.IsHelpSeen(GetHelpKey(name)) && !(lesson && lesson->always);
    if (CanUseHint() || !AreTipsWanted()) player.SetHelpSeen(GetHelpKey(name), true);  // what can't open stays unseen
    if (!lesson && !name.empty()) return;
    help->pendingName = name;
    if (AreTipsWanted() && (force || !seen)) OnHelpButton();
    else StartHelpReminder();
}

void BaseBoard::ResetEventClue(const std::string& name) {
    app.Profiles->GetCurrent().SetHelpSeen(GetHelpKey(name), false);
}

void BaseBoard::StartHelpReminder() {
    if (!IsTalking() && !finished) helpReminder->Start(minigameButtons);
}

bool BaseBoard::IsHelpReminderRunning() const { return HelpReminder::IsRunning(minigameButtons); }

void BaseBoard::ResetHelpReminder() {
    helpReminder->MarkTime(interfaceTimer);
    StopHelpReminder();
}

void BaseBoard::StopHelpReminder() { HelpReminder::Stop(minigameButtons); }

void BaseBoard::RemoveSequences() {
    waitingTalks.clear();
    if (dialogs) dialogs->Stop();
    if (tutorial) tutorial->LeaveScreen();
    if (help) help->LeaveScreen();
}
