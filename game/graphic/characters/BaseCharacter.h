#pragma once
#include <string>

#include "framework/display/Color.h"
#include "framework/display/Graphics.h"
#include "framework/display/geometry/FloatPoint.h"

// Somebody who speaks beside the dialog windows. The cast sets the places and times, and marks the one who speaks.
class BaseCharacter {
public:
    virtual ~BaseCharacter() = default;

    virtual void Update(float) {}
    virtual void Draw(Lumo::Graphics&) {}

    // Transitions, and whether one runs.
    virtual void Appear() {}
    virtual void Leave() {}       // only from the shown position
    virtual void Activate() {}    // comes forward to speak
    virtual void Deactivate() {}  // steps back
    virtual void FadeIn(float /*seconds*/) {}
    virtual void FadeOut(float /*seconds*/) {}
    virtual void FinishTransition() {}
    virtual bool IsIdle() const { return false; }
    virtual bool IsAppearing() const { return false; }
    virtual bool IsLeaving() const { return false; }

    // At once.
    virtual void ShowNow() {}
    virtual void HideNow() {}
    virtual void Reset() {}  // off the screen, at full size

    virtual bool IsAtShownPosition() const { return false; }
    virtual bool IsInactiveColour() const { return false; }
    virtual FloatPoint GetPivot() const { return {}; }  // from the picture's top left corner
    virtual void SetTalkTime(float /*seconds*/) {}

    void SetName(const std::wstring& newName) { name = newName; }
    std::wstring GetName() const { return name; }

    float appearTime = 1;  // seconds
    float activateTime = 1;
    float inactiveScaleX = 1;  // while another one speaks
    float inactiveScaleY = 1;
    FloatPoint hiddenPos;  // centres off and on the screen
    FloatPoint shownPos;
    Color inactiveColor;
    std::wstring name;
    bool active = false;  // the one who speaks now
};
