#pragma once
#include "framework/app/LumoAppBase.h"
#include "framework/ui/Widget.h"
#include "framework/ui/controls/ButtonListener.h"

namespace ispy {

// Covers the screen invisibly and swallows all clicks; one inside its rectangle counts as a click on a button.
class SpecialClickWidget : public Lumo::Widget {
public:
    static constexpr int cId = 100;

    SpecialClickWidget(const Rect& rect, Lumo::ButtonListener& listener) : rect(rect), listener(listener) {
        hasAlpha = true;
        Resize(0, 0, gLumoAppBase->width, gLumoAppBase->height);
    }

    using Widget::MouseUp;
    void MouseUp(int mouseX, int mouseY, int) override {
        if (rect.Contains(mouseX, mouseY)) listener.ButtonReleased(cId);
    }

    const Rect rect;

private:
    Lumo::ButtonListener& listener;
};

}
