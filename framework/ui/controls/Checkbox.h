#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/images/Image.h"
#include "framework/ui/Widget.h"

namespace Lumo {

class CheckboxListener;

// A box that a press checks or clears. Drawn from two images, from two parts of the unchecked one, or plain.
class Checkbox : public Widget {
public:
    Checkbox(const Ref<Image>& uncheckedImage, int id, CheckboxListener* listener);

    virtual void SetChecked(bool checked, bool tellListener = true);
    virtual bool IsChecked() const { return checked; }

    void Draw(Graphics& graphics) override;
    using Widget::MouseDown;
    using Widget::MouseUp;
    void MouseEnter() override;
    void MouseLeave() override;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseUp(int x, int y, int button, int clickCount) override;

    CheckboxListener* listener;
    int id;
    bool checked = false;
    Ref<Image> uncheckedImage, checkedImage;
    Rect checkedRect, uncheckedRect;
    Color outlineColor = Color::White;
    Color insideColor{80, 80, 80};
    Color checkColor{255, 255, 0};

private:
    void DrawPlain(Graphics& graphics);
};

}
