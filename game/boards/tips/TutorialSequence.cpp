#include "game/boards/tips/TutorialSequence.h"

#include <algorithm>
#include <utility>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/BaseBoard.h"
#include "game/boards/talk/DialogInfo.h"
#include "game/shell/BaseApp.h"

std::unique_ptr<TutorialSequence> TutorialSequence::FromElement(BaseApp& app, const XmlNode& element) {
    if (!element.IsValid()) return nullptr;
    auto sequence = std::make_unique<TutorialSequence>(app);
    sequence->LoadAll(element);
    return sequence;
}

TutorialSequence::TutorialSequence(BaseApp& app) : app(app) {
    const std::string stylePath = "interface/tutorial.xml";
    hasAlpha = true;
    holder.Load(stylePath);
    XmlFile style(stylePath);
    spotlight = std::make_unique<ToolTipShadowWidget>(*this, style);
    skipButtonDesc = ReadButtonDesc(app, style.GetChild("skip_button"));
    skipButton = CreateFourStateButton(0, this, skipButtonDesc);
}

TutorialSequence::~TutorialSequence() { LeaveScreen(); }

void TutorialSequence::Load(const XmlNode& sequence) {
    for (Lesson& lesson : ReadLessons(sequence, *app.TextTable)) lessons.push_back(std::move(lesson));
}

void TutorialSequence::LoadAll(const XmlNode& element) {
    for (XmlNode sequence = element.GetChild("Sequence"); sequence.IsValid(); sequence.Next()) Load(sequence);
}

const Lesson* TutorialSequence::FindLesson(const std::string& name) const {
    const auto found = std::ranges::find(lessons, name, &Lesson::name);
    return found == lessons.end() ? nullptr : &*found;
}

Rect TutorialSequence::GetFrameRect(int sequence, int group) const {
    const bool exists = size_t(sequence) < lessons.size() && size_t(group) < lessons[sequence].groups.size();
    return exists ? lessons[sequence].groups[group].spot : Rect();
}

bool TutorialSequence::Play(int sequence, Lumo::WidgetContainer* container, ToolTipSequenceHandler* newHandler) {
    if (!pendingName.empty()) sequence = int(std::ranges::find(lessons, pendingName, &Lesson::name) - lessons.begin());
    if (!container || size_t(sequence) >= lessons.size()) return false;
    constexpr int halfASecond = 50;
    const bool isUnasked = !pendingName.empty();  // the player's next click may be under way, and meant for the game
    const Lesson& lesson = lessons[sequence];
    app.SetCursor(0);
    if (lesson.reset) pendingName.clear();
    if (lesson.CountFrames() == 0) return false;

    TakeDown();
    lessonIndex = sequence;
    groupIndex = frameIndex = -1;
    stepsToFirstClick = isUnasked ? halfASecond : 0;
    handler = newHandler;
    Resize(0, 0, container->width, container->height);
    container->AddWidget(this);
    if (lessons.size() == 1 || lesson.noSkip) skipOffer.Withdraw();
    return true;
}

bool TutorialSequence::IsActive() const { return parent && (!AreAllGroupsDone() || spotlight->IsMoving()); }

const ToolTipFrame* TutorialSequence::CurrentFrame() const {
    return parent && frameIndex >= 0 && !AreAllGroupsDone() ? &GetGroups()[groupIndex].frames[frameIndex] : nullptr;
}

bool TutorialSequence::PointsAt(Point place) const {
    const auto lights = [&](const ToolTipFrames& group) { return group.spot.Contains(place.x, place.y); };
    return parent && std::ranges::any_of(GetGroups(), lights);
}

// From frame to frame.

void TutorialSequence::Advance() {
    const bool relaxed = app.Profiles->GetCurrent().relaxed;
    do StepToNextFrame();
    while (relaxed && CurrentFrame() && CurrentFrame()->timedOnly);
    if (CurrentFrame()) ShowFrame(*CurrentFrame());
}

void TutorialSequence::StepToNextFrame() {
    if (handler && CurrentFrame()) handler->OnFrameDone(lessonIndex, groupIndex, frameIndex);
    if (!parent) return;  // the handler has taken it off the screen
    if (CurrentFrame() && ++frameIndex < int(GetGroups()[groupIndex].frames.size())) return;
    const bool isFirst = groupIndex < 0;
    holder.Clear();
    groupIndex = FindGroupWithFrames(GetGroups(), groupIndex + 1);
    frameIndex = 0;
    MoveSpotlight(isFirst);
    if (AreAllGroupsDone()) skipOffer.Withdraw();
    else if (offerSkip && lessons[lessonIndex].CountFrames() >= 2) skipOffer.Offer(*skipButton);
}

void TutorialSequence::MoveSpotlight(bool fromEdges) {
    const Rect spot = AreAllGroupsDone() ? Rect(0, 0, width, height) : GetCurrentSpot();
    fromEdges ? spotlight->SetFullScreen(spot) : spotlight->SetSpot(spot);
    parent->AddWidget(spotlight.get());
}

void TutorialSequence::ShowFrame(const ToolTipFrame& frame) {
    if (frameIndex == 0) holder.Show(this, frame.side, frame.text, parent, true, frame.size, frame.point);
    else holder.ShowChained(this, frame.side, frame.text, parent, true, frame.size, frame.point);
    BaseBoard* board = app.GetCurrentBaseBoard();
    if (board && !frame.event.empty()) board->OnTutorialEvent(frame.event);
}

void TutorialSequence::GoToLastFrame() {
    if (!parent || AreAllGroupsDone()) return;
    for (groupIndex = int(GetGroups().size()) - 1; GetGroups()[groupIndex].frames.empty();) --groupIndex;
    frameIndex = int(GetGroups()[groupIndex].frames.size()) - 1;
    Advance();
}

void TutorialSequence::TakeDown() {
    holder.Clear();
    LeaveParent(*this);
}

void TutorialSequence::LeaveScreen() {
    TakeDown();
    LeaveParent(*spotlight);
}

void TutorialSequence::Finish() {
    TakeDown();
    if (auto* finished = std::exchange(handler, nullptr)) finished->OnSequenceFinished(lessonIndex);
}

// The widget.

void TutorialSequence::Update() {
    Widget::Update();
    if (stepsToFirstClick > 0) --stepsToFirstClick;
    if (groupIndex < 0) Advance();
    if (!IsActive()) Finish();
    else if (IsTyping()) typingSound.Step(*app.Sounds);
}

void TutorialSequence::Resize(int newX, int newY, int newWidth, int newHeight) {
    Widget::Resize(newX, newY, newWidth, newHeight);
    spotlight->Resize(newX, newY, newWidth, newHeight);
}

void TutorialSequence::MouseDown(int mouseX, int mouseY, int, int) {
    if (!parent || groupIndex < 0 || stepsToFirstClick > 0) return;
    if (IsTyping()) return holder.FinishTyping();
    if (AreAllGroupsDone()) return Finish();
    const Rect spot = GetCurrentSpot().Intersection(GetRect());  // off the screen, no click on it is needed
    if (!CurrentFrame()->needSpotClick || spot.IsEmpty() || spot.Contains(mouseX, mouseY)) Advance();
}

void TutorialSequence::ButtonReleased(int) {
    GoToLastFrame();
    if (BaseBoard* board = app.GetCurrentBaseBoard()) board->tipsSuppressed = true;
}
