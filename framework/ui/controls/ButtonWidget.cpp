#include "framework/ui/controls/ButtonWidget.h"

#include <algorithm>

#include "framework/display/Graphics.h"
#include "framework/ui/WidgetManager.h"
#include "framework/ui/controls/ButtonListener.h"
#include "framework/ui/fonts/DefaultFont.h"

namespace Lumo {

ButtonWidget::ButtonWidget(int id, ButtonListener* listener) : id(id), listener(listener) {
    static const int table[][3] = {{0, 0, 0}, {0, 0, 0}, {0, 0, 0}, {255, 255, 255}, {132, 132, 132}, {212, 212, 212}};
    SetColors(table, 6);
    hasAlpha = true;
}

void ButtonWidget::SetFont(Font* newFont) { font = newFont ? newFont->Duplicate() : nullptr; }

void ButtonWidget::EnsureFont(int points) {
    if (!font && !label.empty()) font = DefaultFont(points);
}

void ButtonWidget::DeleteImages() {
    for (Ref<Image>* image : {&normalImage, &overImage, &downImage, &disabledImage}) *image = nullptr;
}

void ButtonWidget::SetDisabled(bool disable) {
    Widget::SetDisabled(disable);
    if (IsGiven(disabledImage, disabledRect)) MarkDirty();
}

void ButtonWidget::DrawButtonImage(Graphics& graphics, Image* image, const Rect& source, int left, int top) {
    if (source.width != 0) {
        if (normalImage) graphics.DrawImage(normalImage.Get(), left, top, source);
    } else if (image) {
        graphics.DrawImage(image, left, top);
    }
}

void ButtonWidget::Draw(Graphics& graphics) {
    if (invisible) return;
    EnsureFont(10);
    bool pressed = IsButtonDown() != inverted;
    bool hasPictures = normalImage || downImage;
    if (hasPictures) DrawPictures(graphics, pressed);
    else if (!noFrame) DrawPlain(graphics, pressed);
    if (font) DrawLabel(graphics, pressed, hasPictures);
}

void ButtonWidget::DrawPictures(Graphics& graphics, bool pressed) {
    if (!pressed) DrawReleasedPicture(graphics);
    else if (IsGiven(downImage, downRect)) DrawButtonImage(graphics, downImage.Get(), downRect, 0, 0);
    else if (IsGiven(overImage, overRect)) DrawButtonImage(graphics, overImage.Get(), overRect, 1, 1);
    else DrawButtonImage(graphics, normalImage.Get(), normalRect, 1, 1);
}

void ButtonWidget::DrawReleasedPicture(Graphics& graphics) {
    bool hasOver = IsGiven(overImage, overRect);
    if (disabled && IsGiven(disabledImage, disabledRect)) {
        DrawButtonImage(graphics, disabledImage.Get(), disabledRect, 0, 0);
    } else if (overAlpha > 0 && hasOver) {
        if (overAlpha < 1) DrawButtonImage(graphics, normalImage.Get(), normalRect, 0, 0);
        Graphics faded(graphics);
        faded.SetColorizeImages(true);
        faded.SetColor(Color(255, 255, 255, int(overAlpha * 255)));
        DrawButtonImage(faded, overImage.Get(), overRect, 0, 0);
    } else if ((isOver || isDown) && hasOver) {
        DrawButtonImage(graphics, overImage.Get(), overRect, 0, 0);
    } else {
        DrawButtonImage(graphics, normalImage.Get(), normalRect, 0, 0);
    }
}

void ButtonWidget::DrawPlain(Graphics& graphics, bool pressed) {
    graphics.SetColor(GetColor(BodyColor));
    graphics.FillRect(0, 0, width, height);
    graphics.SetColor(GetColor(pressed ? DarkEdgeColor : LightEdgeColor));
    graphics.FillRect(0, 0, width - 1, 1);
    graphics.FillRect(0, 0, 1, height - 1);
    graphics.SetColor(GetColor(pressed ? LightEdgeColor : DarkEdgeColor));
    graphics.FillRect(0, height - 1, width, 1);
    graphics.FillRect(width - 1, 0, 1, height);
    graphics.SetColor(GetColor(ShadeColor));
    if (pressed) {
        graphics.FillRect(1, 1, width - 3, 1);
        graphics.FillRect(1, 1, 1, height - 3);
    } else {
        graphics.FillRect(1, height - 2, width - 2, 1);
        graphics.FillRect(width - 2, 1, 1, height - 2);
    }
}

void ButtonWidget::DrawLabel(Graphics& graphics, bool pressed, bool hasPictures) {
    int room = width - font->StringWidth(label);
    int left = labelAlignment == AlignCenter ? room / 2 : labelAlignment == AlignRight ? room : 0;
    int baseline = (height - font->GetHeight()) / 2 + font->GetAscent();
    bool highlighted = isOver || (pressed && hasPictures);
    graphics.SetFont(font.Get());
    graphics.SetColor(GetColor(highlighted ? HoverLabelColor : LabelColor));
    graphics.DrawString(label, left + labelOffsetX + pressed, baseline + labelOffsetY + pressed);
}

void ButtonWidget::Update() {
    Widget::Update();
    if (isDown && isOver && listener) listener->ButtonHeld(id);
    if (!isDown && !isOver && overAlpha > 0) {
        overAlpha = fadeOutSpeed > 0 ? std::max(0.0, overAlpha - fadeOutSpeed) : 0;
        MarkDirty();
    } else if (isOver && fadeInSpeed > 0 && overAlpha < 1) {
        overAlpha = std::min(1.0, overAlpha + fadeInSpeed);
        MarkDirty();
    }
}

bool ButtonWidget::ShowsHover() const {
    return isDown || IsGiven(overImage, overRect) || GetColor(LabelColor) != GetColor(HoverLabelColor);
}

void ButtonWidget::MouseEnter() {
    if (fadeInSpeed == 0) overAlpha = 0;
    if (ShowsHover()) MarkDirty();
    if (listener) listener->ButtonMouseEnter(id);
}

void ButtonWidget::MouseLeave() {
    if (fadeOutSpeed == 0) overAlpha = 0;
    else if (overAlpha == 0) overAlpha = 1;
    if (ShowsHover()) MarkDirty();
    if (listener) listener->ButtonMouseLeave(id);
}

void ButtonWidget::MouseMove(int mouseX, int mouseY) {
    if (listener) listener->ButtonMouseMove(id, mouseX, mouseY);
}

void ButtonWidget::MouseDown(int, int, int, int clickCount) {
    if (listener) listener->ButtonPressCount(id, clickCount);
    SetAppCursor(14);
    MarkDirty();
}

void ButtonWidget::MouseUp(int, int, int, int) {
    SetAppCursor(0);
    if (isOver && manager && manager->appHasFocus && listener) listener->ButtonReleased(id);
    MarkDirty();
}

}
