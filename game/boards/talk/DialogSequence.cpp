#include "game/boards/talk/DialogSequence.h"

#include <utility>

#include "game/graphic/effectors/AlphaEffector.h"
#include "game/shell/BaseApp.h"

DialogSequence::~DialogSequence() {
    Stop();
    for (const DialogInfo& dialog : dialogs)
        for (const DialogFrames& group : dialog.groups)
            for (const DialogFrame& line : group.frames)
                for (const std::string& sound : {line.sound, line.swap.secondName})
                    if (!sound.empty()) app.Sounds->Unload(sound);
}

bool DialogSequence::Play(Lumo::WidgetContainer* container, int index, ToolTipSequenceHandler* newHandler,
                          bool screenshotMode, bool fadeBackgrounds) {
    if (!container || index < 0 || index >= GetDialogCount() || dialogs[index].CountFrames() == 0) return false;
    Stop();
    app.SilenceLevelSounds();
    app.Music->StartStory();
    app.SetCursor(0);
    phase = Phase::Talking;
    dialogIndex = index;
    groupIndex = frameIndex = -1;
    handler = newHandler;
    Resize(0, 0, container->width, container->height);
    container->AddWidget(this);

    background.FadeIn(*characters, screenshotMode, fadeBackgrounds);
    clickAnywhere->SetEffector(new graphic::AlphaEffector({0, 1}, 0, 255));
    magicWindow.Open(dialogs[index].magic);
    characters->ResetAll();
    Advance();
    return true;
}

bool DialogSequence::IsShowing() const { return phase != Phase::Idle && phase != Phase::Closing; }

bool DialogSequence::IsFinished() const {
    const bool hasFaded = clickAnywhere->EffectorsFinished();  // the backdrop fades with it
    return phase == Phase::Idle ||
           (phase == Phase::Closing && hasFaded && !characters->AnyBusy() && magicWindow.IsDone());
}

const DialogFrame* DialogSequence::CurrentFrame() const {
    return IsShowing() && frameIndex >= 0 ? &dialogs[dialogIndex].groups[groupIndex].frames[frameIndex] : nullptr;
}

// From line to line. The cast may have to change first; when it is at rest, the next line is shown.

void DialogSequence::Advance() {
    if (handler && CurrentFrame()) handler->OnFrameDone(dialogIndex, groupIndex, frameIndex);
    if (phase != Phase::Talking) return;  // the handler has ended the dialog, or begun another
    if (const DialogFrame* next = GetNextFrame()) {
        if (BaseCharacter* speaker = characters->Get(next->speaker))
            speaker->SetTalkTime(0.2f * float(next->text.size()));
        if (StartSwap(*next) || StartWalk(*next)) return;
    }
    ShowNextFrame();
}

bool DialogSequence::StaysInGroup() const {
    return CurrentFrame() && CurrentFrame() != &dialogs[dialogIndex].groups[groupIndex].frames.back();
}

const DialogFrame* DialogSequence::GetNextFrame() const {
    if (StaysInGroup()) return CurrentFrame() + 1;
    const std::vector<DialogFrames>& groups = dialogs[dialogIndex].groups;
    const int next = FindGroupWithFrames(groups, groupIndex + 1);
    return next < int(groups.size()) ? &groups[next].frames.front() : nullptr;
}

bool DialogSequence::StartSwap(const DialogFrame& next) {
    const DialogFrame* line = CurrentFrame();
    BaseCharacter *from = characters->GetActive(), *to = characters->Get(next.speaker);
    if (!line || !line->swap.active || !from || !to || from == to) return false;
    PlaySound(line->swap.secondName);
    Detach();
    phase = Phase::Swapping;
    swappedOut = from;
    characters->SwapActive(line->swap.number, line->swap.firstName, next.speaker);
    return true;
}

bool DialogSequence::StartWalk(const DialogFrame& next) {
    const BaseCharacter* speaker = characters->Get(next.speaker);
    if (!speaker || (speaker->IsAtShownPosition() && !speaker->IsLeaving())) return false;
    StaysInGroup() ? buttons.Hide() : Detach();
    phase = Phase::Walking;
    characters->SetActiveHideNear(next.speaker);
    if (next.solo) characters->HideOthers(next.speaker);
    return true;
}

void DialogSequence::OnCastAtRest() {
    if (phase == Phase::Swapping) swappedOut->HideNow();
    if (phase == Phase::Swapping || phase == Phase::Walking) ShowNextFrame();
}

void DialogSequence::ShowNextFrame() {
    const DialogInfo& dialog = dialogs[dialogIndex];
    const bool afterSwap = std::exchange(phase, Phase::Talking) == Phase::Swapping;
    StopVoice();
    if (frameIndex < 0 || ++frameIndex == int(dialog.groups[groupIndex].frames.size())) {
        Detach();
        groupIndex = FindGroupWithFrames(dialog.groups, groupIndex + 1);
        frameIndex = 0;
        if (groupIndex == int(dialog.groups.size())) return StartClosing();
        if (dialog.SkipAllowed()) skipOffer.Offer(*skipButton);
    }
    ShowFrame(*CurrentFrame(), !afterSwap);
}

void DialogSequence::ShowFrame(const DialogFrame& line, bool activateSpeaker) {
    if (line.solo) characters->HideOthers(line.speaker);
    if (activateSpeaker) characters->SetActive(line.speaker);
    ReadyForButtonsHandler* placer = this;
    auto box = std::make_unique<DialogFrameDiag>(app, line, style, this, placer);
    buttons.Hide();
    LeaveParent(*arrow);
    arrow->Place(this, *app.CharDialogImages, line, box->PlaceArrow());
    boxes.Add(std::move(box), *parent);
    parent->AddWidget(arrow.get());
    PlaySound(voice = line.sound);
}

void DialogSequence::Detach() {
    boxes.Clear();
    LeaveParent(*arrow);
    buttons.Hide();
}

Point DialogSequence::GetButtonsSize() const { return buttons.GetSize(CurrentFrame()->buttons); }

void DialogSequence::OnReadyForButtons() {
    if (parent) buttons.Show(CurrentFrame()->buttons, boxes.GetLast()->GetRect(), *parent);
}

// The end.

void DialogSequence::Skip() {
    const std::vector<DialogFrames>& groups = dialogs[dialogIndex].groups;
    for (groupIndex = int(groups.size()) - 1; groups[groupIndex].frames.empty();) --groupIndex;
    frameIndex = int(groups[groupIndex].frames.size()) - 1;
    // Only somebody who has arrived can leave.
    const Phase before = std::exchange(phase, Phase::Talking);
    if (before != Phase::Talking) characters->FinishMoves();
    if (before == Phase::Swapping) swappedOut->HideNow();
    Advance();
}

void DialogSequence::StartClosing() {
    phase = Phase::Closing;
    skipOffer.Withdraw();
    clickAnywhere->SetEffector(new graphic::AlphaEffector({0, 1}, float(clickAnywhere->color.alpha), 0));
    background.FadeOut();
    characters->HideAll();
    magicWindow.Close();
}

// Gives back all that Play has taken.
void DialogSequence::Stop() {
    if (std::exchange(phase, Phase::Idle) == Phase::Idle) return;
    StopVoice();
    Detach();
    skipOffer.Withdraw();
    background.Drop();
    LeaveParent(*this);
    app.Music->StopStory();
    app.RestoreLevelSounds();
}

void DialogSequence::OnFinished() {
    Stop();
    if (auto* finished = std::exchange(handler, nullptr)) finished->OnSequenceFinished(dialogIndex);
}

// Voices are unloaded once they have been heard, and loaded again when their dialog is played again.

void DialogSequence::PlaySound(const std::string& name) {
    if (name.empty()) return;
    if (app.Sounds->IsLoaded(name) || app.Sounds->LoadSound(name, name)) app.Sounds->Play(name);
}

void DialogSequence::StopVoice() {
    if (voice.empty()) return;
    app.Sounds->Stop(voice);
    app.Sounds->Unload(std::exchange(voice, ""));
}

// The widget.

bool DialogSequence::WaitsForButton() const {
    return CurrentFrame() && CurrentFrame()->HasButtons() && buttons.Exist();
}

void DialogSequence::Update() {
    constexpr float step = 0.01f;
    Widget::Update();
    if (IsFinished()) return OnFinished();
    background.Update(step);
    clickAnywhere->Update(step);
    characters->Update(step);
    magicWindow.Update(step);
    if (!voice.empty() && !app.Sounds->IsSoundPlaying(voice)) StopVoice();
}

void DialogSequence::Draw(Lumo::Graphics& graphics) {
    if (IsFinished()) return;
    background.Draw(graphics);
    magicWindow.Draw(graphics);
    characters->Draw(graphics);
    if (!WaitsForButton()) clickAnywhere->Draw(graphics);
}

void DialogSequence::MouseDown(int, int, int, int) {
    if (phase == Phase::Closing) clickAnywhere->FinishEffectors();
    if (phase == Phase::Walking || phase == Phase::Closing) return characters->FinishMoves();
    if (phase != Phase::Talking) return;
    if (IsTyping()) FinishTyping();
    else if (!WaitsForButton()) Advance();
}

void DialogSequence::ButtonReleased(int id) {
    if (buttonsHandler && id == SpeechButtons::NextId) buttonsHandler->OnNext();
    if (buttonsHandler && id == SpeechButtons::YesId) buttonsHandler->OnYes();
    if (buttonsHandler && id == SpeechButtons::NoId) buttonsHandler->OnNo();
    if (!parent || !IsShowing()) return;
    if (id == SkipId) Skip();
    else if (phase == Phase::Talking) Advance();
}
