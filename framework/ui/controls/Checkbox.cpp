#include "framework/ui/controls/Checkbox.h"

#include "framework/display/Graphics.h"
#include "framework/ui/controls/CheckboxListener.h"

namespace Lumo {

Checkbox::Checkbox(const Ref<Image>& uncheckedImage, int id, CheckboxListener* listener)
    : listener(listener), id(id), uncheckedImage(uncheckedImage) {
    handCursorOnHover = true;
}

void Checkbox::SetChecked(bool check, bool tellListener) {
    checked = check;
    if (tellListener && listener) listener->CheckboxToggled(id, checked);
    MarkDirty();
}

void Checkbox::Draw(Graphics& graphics) {
    if (checkedRect.width == 0 && uncheckedImage && checkedImage)
        graphics.DrawImage((checked ? checkedImage : uncheckedImage).Get(), 0, 0);
    else if (checkedRect.width != 0 && uncheckedImage)
        graphics.DrawImage(uncheckedImage.Get(), 0, 0, checked ? checkedRect : uncheckedRect);
    else if (!uncheckedImage && !checkedImage) DrawPlain(graphics);
}

void Checkbox::DrawPlain(Graphics& graphics) {
    graphics.SetColor(outlineColor);
    graphics.FillRect(0, 0, width, height);
    graphics.SetColor(insideColor);
    graphics.FillRect(1, 1, width - 2, height - 2);
    if (!checked) return;
    graphics.SetColor(checkColor);
    graphics.DrawLine(1, 1, width - 2, height - 2);
    graphics.DrawLine(width - 1, 1, 1, height - 2);
}

void Checkbox::MouseEnter() { SetAppCursor(13); }

void Checkbox::MouseLeave() { SetAppCursor(0); }

void Checkbox::MouseDown(int, int, int, int) {
    SetAppCursor(14);
    SetChecked(!checked);
}

void Checkbox::MouseUp(int, int, int, int) {
    SetAppCursor(isOver ? 13 : 0);
    MarkDirty();
}

}
