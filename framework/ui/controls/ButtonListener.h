#pragma once

namespace Lumo {

// Is notified of what happens to buttons, identified by id.
class ButtonListener {
public:
    virtual ~ButtonListener() = default;
    virtual void ButtonPressCount(int id, int clickCount) {
        (void)clickCount;
        ButtonPressed(id);
    }
    virtual void ButtonPressed(int) {}
    virtual void ButtonReleased(int) {}  // over the button itself: a click
    virtual void ButtonHeld(int) {}      // once an update while held down
    virtual void ButtonMouseEnter(int) {}
    virtual void ButtonMouseLeave(int) {}
    virtual void ButtonMouseMove(int, int, int) {}
};

}
