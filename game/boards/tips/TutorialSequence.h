#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/boards/FourStateButton.h"
#include "game/boards/talk/SkipOffer.h"
#include "game/boards/talk/ToolTipSequenceHandler.h"
#include "game/boards/talk/TypingSound.h"
#include "game/boards/tips/Lesson.h"
#include "game/boards/tips/ToolTipHolder.h"
#include "game/boards/tips/ToolTipShadowWidget.h"

// A board's tutorial, or its help: a spotlight goes from spot to spot, and tooltips explain each, one for each click.
class TutorialSequence : public Lumo::Widget, public Lumo::ButtonListener {
public:
    static std::unique_ptr<TutorialSequence> FromElement(BaseApp& app, const XmlNode& element);  // null without one
    explicit TutorialSequence(BaseApp& app);
    ~TutorialSequence() override;

    void Load(const XmlNode& sequence);
    void LoadAll(const XmlNode& element);  // the "Sequence" children of "Tutorial" or "Help"
    const Lesson* FindLesson(const std::string& name) const;
    Rect GetFrameRect(int sequence, int group) const;  // its spot; empty when there is none

    // Returns false, and never calls the handler, when there is nothing to show.
    bool Play(int sequence, Lumo::WidgetContainer* container, ToolTipSequenceHandler* handler);
    bool IsActive() const;
    bool IsTyping() const { return holder.IsTyping(); }
    const ToolTipFrame* CurrentFrame() const;
    Rect GetCurrentSpot() const { return GetFrameRect(lessonIndex, groupIndex); }
    bool PointsAt(Point place) const;  // in any of its tips, while it is shown
    void GoToLastFrame();              // and past it
    void LeaveScreen();                // at once, without calling the handler

    void Update() override;
    using Widget::MouseDown;
    using Widget::Resize;
    void Resize(int x, int y, int width, int height) override;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void ButtonReleased(int id) override;

    std::string pendingName;  // of the lesson that Play takes, whatever index it is given
    bool offerSkip = true;
    ButtonDesc skipButtonDesc;
    std::unique_ptr<FourStateButton> skipButton;  // never null

private:
    const std::vector<ToolTipFrames>& GetGroups() const { return lessons[lessonIndex].groups; }
    bool AreAllGroupsDone() const { return groupIndex >= int(GetGroups().size()); }
    void Advance();
    void StepToNextFrame();
    void MoveSpotlight(bool fromEdges);
    void ShowFrame(const ToolTipFrame& frame);
    void TakeDown();  // all but the spotlight, which finishes opening by itself
    void Finish();

    BaseApp& app;
    std::vector<Lesson> lessons;
    int lessonIndex = 0, groupIndex = -1, frameIndex = -1;
    int stepsToFirstClick = 0;
    ToolTipSequenceHandler* handler = nullptr;

    std::unique_ptr<ToolTipShadowWidget> spotlight;
    ToolTipHolder holder{app};
    TypingSound typingSound;
    SkipOffer skipOffer{app, LockTutorialFrame};
};
