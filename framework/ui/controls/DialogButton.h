#pragma once
#include "framework/ui/controls/ButtonWidget.h"

namespace Lumo {

// A button whose picture is stretched as a frame around its label. With a normal rectangle the picture holds a frame
// for each state.
class DialogButton : public ButtonWidget {
public:
    DialogButton(int id, const Ref<Image>& frameImage, ButtonListener* listener);

    void Draw(Graphics& graphics) override;

    Ref<Image> frameImage;
    int pressOffsetX = 1, pressOffsetY = 1;

private:
    void DrawFrame(Graphics& graphics, const Rect& source);
    void DrawStateFrame(Graphics& graphics);
};

}
