#pragma once
#include "framework/ui/controls/ButtonWidget.h"

namespace Lumo {

// An arrow at the end of a scroll bar.
class ScrollbuttonWidget : public ButtonWidget {
public:
    enum Direction { Decrement = 0, Increment = 1 };  // its id

    ScrollbuttonWidget(ButtonListener* listener, int id) : ButtonWidget(id, listener) {}
    void Draw(Graphics& graphics) override;

    // The raised grey box of arrows and thumbs.
    static void DrawRaisedBox(Graphics& graphics, const Rect& box);

    bool horizontal = false;
};

}
