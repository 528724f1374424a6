#pragma once
#include "framework/ui/controls/ButtonWidget.h"

namespace Lumo {

// A button that looks like a link: underlined text.
class HyperlinkWidget : public ButtonWidget {
public:
    HyperlinkWidget(int id, ButtonListener* listener);

    void Draw(Graphics& graphics) override;
    using ButtonWidget::MouseDown;
    void MouseEnter() override;
    void MouseLeave() override;
    void MouseDown(int x, int y, int button, int clickCount) override;

    Color textColor = Color::White;
    Color hoverColor = Color::White;
    int underlineThickness = 1;
    int underlineOffset = 3;  // below the baseline
};

}
