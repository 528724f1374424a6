#include "framework/ui/controls/HyperlinkWidget.h"

#include "framework/display/Graphics.h"

namespace Lumo {

HyperlinkWidget::HyperlinkWidget(int id, ButtonListener* listener) : ButtonWidget(id, listener) {
    handCursorOnHover = true;
}

void HyperlinkWidget::Draw(Graphics& graphics) {
    EnsureFont(10);
    if (!font) return;
    int textWidth = font->StringWidth(label);
    int left = (width - textWidth) / 2;
    int baseline = (font->GetAscent() + height) / 2 - 1;
    graphics.SetFont(font.Get());
    graphics.SetColor(isOver ? hoverColor : textColor);
    graphics.DrawString(label, left, baseline);
    graphics.FillRect(left, baseline + underlineOffset, textWidth, underlineThickness);
}

void HyperlinkWidget::MouseEnter() {
    ButtonWidget::MouseEnter();
    SetAppCursor(13);
    MarkDirtyWithBelow();
}

void HyperlinkWidget::MouseLeave() {
    ButtonWidget::MouseLeave();
    SetAppCursor(0);
    MarkDirtyWithBelow();
}

void HyperlinkWidget::MouseDown(int mouseX, int mouseY, int button, int clickCount) {
    ButtonWidget::MouseDown(mouseX, mouseY, button, clickCount);
    MarkDirtyWithBelow();
}

}
