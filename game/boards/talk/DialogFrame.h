#pragma once
#include <string>
#include <vector>

#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"
#include "game/shell/story/DialogSwap.h"

// One line of a dialog, and the place of its box.
struct DialogFrame {
    enum class Buttons { None, Next, YesNo };

    bool HasButtons() const { return buttons != Buttons::None; }

    std::string text;
    int speaker = 0;  // in the cast
    Point anchor;     // where the tail points
    int widthLimit = 0;
    int xoff = 0;           // moves the box to the right of the anchor
    bool mirrored = false;  // the tail
    bool vertical = false;  // the box is above the anchor
    Buttons buttons = Buttons::None;
    bool solo = false;       // the others leave
    story::DialogSwap swap;  // after this line the speaker turns into the next one: particles, seconds, sound
    std::string sound;
};

// Lines whose boxes stay on the screen together.
struct DialogFrames {
    Rect spot;
    std::vector<DialogFrame> frames;
};
