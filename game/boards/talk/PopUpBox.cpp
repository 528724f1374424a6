#include "game/boards/talk/PopUpBox.h"

#include <algorithm>

#include "framework/app/basics/TextUtils.h"
#include "framework/display/Graphics.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/pictures/Colorized.h"

int CountVisibleCharacters(const std::string& text) {
    constexpr size_t tagLength = 8;
    const std::wstring wide = Utf8ToWide(text);
    int count = 0;
    for (size_t i = 0; i < wide.size();) {
        const bool isCaret = wide.compare(i, 2, L"^^") == 0, isTag = wide[i] == '^' && !isCaret;
        i += isTag ? tagLength : isCaret ? 2 : 1;
        count += !isTag;
    }
    return count;
}

Point ToOwner(const Lumo::Widget& owner, const Lumo::Widget& widget, int x, int y) {
    const Point from = widget.GetAbsolutePosition(), to = owner.GetAbsolutePosition();
    return {x + from.x - to.x, y + from.y - to.y};
}

PopUpBox::PopUpBox(Lumo::Image* picture, const Fonts::Entry& font, const std::string& text, const BoxStyle& style,
                   Lumo::Widget* owner, Point anchor)
    : Dialog(picture, nullptr, 0, true, "", text, "", NoButtons),
      anchor(anchor),
      owner(owner),
      style(style),
      letters(CountVisibleCharacters(text)) {
    if (picture) startSize = {picture->GetWidth() / 3 * 2, picture->GetHeight() / 3 * 2};
    contentInsets = style.insets;
    bodyFont = font.font;
    if (!bodyFont) EnsureFonts();
    SetColor(BodyColor, font.color);
    mouseVisible = owner != nullptr;
}

PopUpBox::TextSize PopUpBox::MeasureLines(int widthLimit) const {
    Lumo::Graphics measuring;
    measuring.SetFont(bodyFont.Get());
    measuring.mColorTags = true;
    TextSize size;
    size.height = measuring.WriteWordWrapped(Rect(0, 0, widthLimit, 0), body, GetLineSpacing(), -1, &size.width, -1,
                                             &size.lastLineWidth);
    return size;
}

// Time.

bool PopUpBox::IsTyping() const { return letters > 0 && elapsed < GetTypingEnd(); }

void PopUpBox::FinishTyping() { elapsed = std::max(elapsed, GetTypingEnd()); }

void PopUpBox::SkipPopIn() { elapsed = std::max(elapsed, style.animTime); }

void PopUpBox::Update() {
    Dialog::Update();
    elapsed += 0.01f;
    MarkDirty();
}

// Looks.

Rect PopUpBox::GetFrameRect(float progress) const {
    const Rect full(0, 0, width, height);
    if (HasPoppedIn()) return full;
    const FloatPoint size = LerpPoint(startSize, Point{width, height}, progress);
    return ClampRectInto(Rect(float(anchor.x - x) - size.x / 2, float(anchor.y - y) - size.y / 2, size.x, size.y),
                         full);
}

void PopUpBox::Draw(Lumo::Graphics& graphics) {
    const float progress = FloatRange{0, style.animTime}.Progress(elapsed);
    const int alpha = int(progress * 255);
    if (frameImage) {
        graphic::Colorized colorized(graphics, {255, 255, 255, alpha});
        graphics.DrawImageBox(GetFrameRect(progress), frameImage.Get());
    } else {  // the text must stay readable
        graphics.SetColor({255, 255, 255, alpha});
        graphics.FillRect(GetFrameRect(progress));
    }
    if (HasPoppedIn()) DrawContent(graphics);
}

void PopUpBox::DrawContent(Lumo::Graphics& graphics) {
    Color color = GetColor(BodyColor);
    color.alpha = 255;
    graphics.SetFont(bodyFont.Get());
    graphics.SetColor(color);
    WriteWordWrapped(graphics, textRect, body, GetLineSpacing(), bodyAlignment);
}

// Mouse.

void PopUpBox::MouseDown(int mouseX, int mouseY, int button, int clickCount) {
    if (!owner) return FinishTyping();
    const Point at = ToOwner(*owner, *this, mouseX, mouseY);
    owner->MouseDown(at.x, at.y, button, clickCount);
}

void PopUpBox::MouseMove(int mouseX, int mouseY) {
    if (!owner) return;
    const Point at = ToOwner(*owner, *this, mouseX, mouseY);
    owner->MouseMove(at.x, at.y);
}
