#pragma once
#include "platform/swf/Clip.h"

namespace swf {

// The mouse over a film. It keeps each button in the state that suits the mouse, and runs the actions of a click.
class Pointer {
public:
    // Both are true when the film looks different.
    bool Move(std::optional<Point> newPlace, bool isDown, Clip& root, Clip::Turn& turn);  // on the stage, or nowhere
    bool Update(Clip& root, Clip::Turn& turn);                                            // the film has moved under it

    bool IsOnButton() const { return !shown.expired(); }

private:
    bool Show(const std::shared_ptr<Clip>& button, Clip::Turn& turn);

    std::optional<Point> place;
    bool isHeld = false;
    std::weak_ptr<Clip> pressed;  // it alone reacts while the mouse is held
    std::weak_ptr<Clip> shown;    // over or down; all others are up
};

}
