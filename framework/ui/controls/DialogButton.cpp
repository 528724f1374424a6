#include "framework/ui/controls/DialogButton.h"

#include "framework/display/Graphics.h"

namespace Lumo {

DialogButton::DialogButton(int id, const Ref<Image>& frameImage, ButtonListener* listener)
    : ButtonWidget(id, listener), frameImage(frameImage) {
    static const int table[][3] = {{255, 255, 255}, {255, 255, 255}, {0, 0, 0},
                                   {255, 255, 255}, {132, 132, 132}, {212, 212, 212}};
    SetColors(table, 6);
    handCursorOnHover = true;
}

void DialogButton::Draw(Graphics& graphics) {
    if (invisible) return;
    if (!frameImage) return ButtonWidget::Draw(graphics);
    EnsureFont(12);
    bool pressed = IsButtonDown();
    bool hasStates = normalRect.width != 0;
    if (hasStates) DrawStateFrame(graphics);
    if (pressed) graphics.Translate(pressOffsetX, pressOffsetY);
    if (!hasStates) graphics.DrawImageBox(Rect(0, 0, width, height), frameImage.Get());
    if (font) {
        int left = (width - font->StringWidth(label)) / 2 + labelOffsetX;
        int ascent = font->GetAscent();
        int baseline = (ascent + height - ascent / 6 - font->GetAscentPadding() - 1) / 2 + labelOffsetY;
        graphics.SetFont(font.Get());
        graphics.SetColor(GetColor(isOver ? HoverLabelColor : LabelColor));
        graphics.DrawString(label, left, baseline);
    }
    if (pressed) graphics.Translate(-pressOffsetX, -pressOffsetY);
}

void DialogButton::DrawStateFrame(Graphics& graphics) {
    if (disabled && !disabledRect.IsEmpty()) return DrawFrame(graphics, disabledRect);
    if (IsButtonDown()) return DrawFrame(graphics, downRect);
    if (overAlpha <= 0) return DrawFrame(graphics, isOver ? overRect : normalRect);
    if (overAlpha < 1) DrawFrame(graphics, normalRect);
    Graphics faded(graphics);
    faded.SetColorizeImages(true);
    faded.SetColor(Color(255, 255, 255, int(overAlpha * 255)));
    DrawFrame(faded, overRect);
}

void DialogButton::DrawFrame(Graphics& graphics, const Rect& source) {
    graphics.DrawImageBox(Rect(0, 0, width, height), frameImage.Get(), source.IsEmpty() ? normalRect : source);
}

}
