#include "framework/ui/Widget.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/display/Font.h"
#include "framework/display/Graphics.h"
#include "framework/ui/WidgetManager.h"
#include "platform/window/Keys.h"

namespace Lumo {

Widget::~Widget() {
    if (parent) parent->RemoveWidget(this);
}

void Widget::Resize(const Rect& rect) { Resize(rect.x, rect.y, rect.width, rect.height); }

void Widget::Resize(int newX, int newY, int newWidth, int newHeight) {
    if (GetRect() == Rect(newX, newY, newWidth, newHeight)) return;
    MarkDirtyWithBelow();
    x = newX;
    y = newY;
    width = newWidth;
    height = newHeight;
    MarkDirtyAnew();
    if (manager) manager->RecheckMouseOver();
}

void Widget::Move(int newX, int newY) { Resize(newX, newY, width, height); }

void Widget::SetVisible(bool show) {
    if (visible == show) return;
    visible = show;
    if (visible) MarkDirtyAnew();
    else MarkDirtyWithBelow();
    if (manager) manager->RecheckMouseOver();
}

// The flag may still be set from another place, or from before the widget was hidden, and would stop the marking.
void Widget::MarkDirtyAnew() {
    dirty = false;
    MarkDirty();
}

void Widget::SetDisabled(bool disable) {
    if (disabled == disable) return;
    disabled = disable;
    if (disabled && manager) manager->ForgetWidget(this);
    MarkDirty();
    if (!disabled && manager) manager->RecheckMouseOver();
}

bool Widget::Contains(int pointX, int pointY) const {
    return pointX >= x && pointX < x + width && pointY >= y && pointY < y + height;
}

Rect Widget::GetMouseRect() const {
    return {x + mouseInsets.left, y + mouseInsets.top, width - mouseInsets.left - mouseInsets.right,
            height - mouseInsets.top - mouseInsets.bottom};
}

void Widget::SetHandCursor(bool on) { SetAppCursor(on ? 13 : 0); }

void Widget::SetAppCursor(int number) {
    if (manager && manager->app) manager->app->SetCursor(number);
}

void Widget::SetColors(const int (*table)[3], int count) {
    colors.clear();
    for (int i = 0; i < count; ++i) SetColor(i, Color(table[i][0], table[i][1], table[i][2]));
    MarkDirty();
}

void Widget::SetColors(const int (*table)[4], int count) {
    colors.clear();
    for (int i = 0; i < count; ++i) SetColor(i, Color(table[i][0], table[i][1], table[i][2], table[i][3]));
    MarkDirty();
}

void Widget::SetColor(int index, const Color& color) {
    if (index < 0) return;
    if (index >= int(colors.size())) colors.resize(index + 1);
    colors[index] = color;
    MarkDirty();
}

const Color& Widget::GetColor(int index) const {
    return index >= 0 && index < int(colors.size()) ? colors[index] : Color::Black;
}

Color Widget::GetColor(int index, const Color& fallback) const {
    return index >= 0 && index < int(colors.size()) ? colors[index] : fallback;
}

void Widget::DeferOverlay(int overlayPriority) {
    if (manager) manager->DeferOverlay(this, overlayPriority);
}

void Widget::DrawOverlay(Graphics& graphics, int) { DrawOverlay(graphics); }

void Widget::KeyDown(int key) {
    if (key != platform::KeyTab || !manager) return;
    if (Widget* next = manager->keyDown[platform::KeyShift] ? tabPrevious : tabNext) manager->SetFocus(next);
}

namespace {

struct Click {
    int button;
    int count;
    explicit Click(int code) : button(code == 3 ? 2 : code < 0 ? 1 : 0), count(code == 3 ? 1 : std::abs(code)) {}
};

// Colour tags take effect while this lives.
class ColorTags {
public:
    explicit ColorTags(Graphics& graphics) : graphics(graphics), before(graphics.mColorTags) {
        graphics.mColorTags = true;
    }
    ~ColorTags() { graphics.mColorTags = before; }
    ColorTags(const ColorTags&) = delete;
    ColorTags& operator=(const ColorTags&) = delete;

private:
    Graphics& graphics;
    bool before;
};

}

void Widget::MouseDown(int mouseX, int mouseY, int clickCode) {
    Click click(clickCode);
    MouseDown(mouseX, mouseY, click.button, click.count);
}

void Widget::MouseUp(int mouseX, int mouseY, int clickCode) {
    MouseUp(mouseX, mouseY);
    Click click(clickCode);
    MouseUp(mouseX, mouseY, click.button, click.count);
}

Rect Widget::WriteCenteredLine(Graphics& graphics, int baseline, const std::wstring& text) {
    const Font* font = graphics.GetFont();
    if (!font) return {};
    int textWidth = graphics.StringWidth(text);
    int textX = (width - textWidth) / 2;
    graphics.DrawString(text, textX, baseline);
    return {textX, baseline - font->GetAscent(), textWidth, font->GetHeight()};
}

Rect Widget::WriteCenteredLine(Graphics& graphics, int baseline, const std::string& text) {
    return WriteCenteredLine(graphics, baseline, Utf8ToWide(text));
}

Rect Widget::WriteCenteredLine(Graphics& graphics, int baseline, const std::wstring& text, const Color& textColor,
                               const Color& shadowColor, const Point& shadowOffset) {
    const Font* font = graphics.GetFont();
    if (!font) return {};
    int textWidth = graphics.StringWidth(text);
    int textX = (width - textWidth) / 2;
    graphics.SetColor(shadowColor);
    graphics.DrawString(text, textX + shadowOffset.x, baseline + shadowOffset.y);
    graphics.SetColor(textColor);
    graphics.DrawString(text, textX, baseline);
    return {textX + std::min(shadowOffset.x, 0), baseline + std::min(shadowOffset.y, 0) - font->GetAscent(),
            textWidth + std::abs(shadowOffset.x), font->GetHeight() + std::abs(shadowOffset.y)};
}

Rect Widget::WriteCenteredLine(Graphics& graphics, int baseline, const std::string& text, const Color& textColor,
                               const Color& shadowColor, const Point& shadowOffset) {
    return WriteCenteredLine(graphics, baseline, Utf8ToWide(text), textColor, shadowColor, shadowOffset);
}

int Widget::WriteString(Graphics& graphics, const std::wstring& text, int textX, int baseline, int textWidth,
                        int justification, bool draw, int start, int length) {
    ColorTags tags(graphics);
    return graphics.WriteString(text, textX, baseline, textWidth, justification, draw, start, length);
}

int Widget::WriteString(Graphics& graphics, const std::string& text, int textX, int baseline, int textWidth,
                        int justification, bool draw, int start, int length) {
    return WriteString(graphics, Utf8ToWide(text), textX, baseline, textWidth, justification, draw, start, length);
}

int Widget::WriteWordWrapped(Graphics& graphics, const Rect& rect, const std::wstring& text, int lineSpacing,
                             int justification) {
    ColorTags tags(graphics);
    return graphics.WriteWordWrapped(rect, text, lineSpacing, justification);
}

int Widget::WriteWordWrapped(Graphics& graphics, const Rect& rect, const std::string& text, int lineSpacing,
                             int justification) {
    return WriteWordWrapped(graphics, rect, Utf8ToWide(text), lineSpacing, justification);
}

int Widget::GetWordWrappedHeight(Graphics& graphics, int textWidth, const std::wstring& text, int lineSpacing) {
    return graphics.GetWordWrappedHeight(textWidth, text, lineSpacing);
}

int Widget::GetWordWrappedHeight(Graphics& graphics, int textWidth, const std::string& text, int lineSpacing) {
    return GetWordWrappedHeight(graphics, textWidth, Utf8ToWide(text), lineSpacing);
}

int Widget::CountDigits(int number) const {
    int digits = 1;
    for (int64_t power = 10; power <= number; power *= 10) ++digits;
    return digits;
}

void Widget::DrawDigitStripNumber(Graphics& graphics, int number, int left, int top, Image* strip, int spacing) {
    int digitWidth = strip->GetWidth() / 10;
    for (char digit : std::to_string(std::max(number, 0))) {
        Graphics clipped(graphics);
        clipped.ClipRect(left, top, digitWidth, strip->GetHeight());
        clipped.DrawImage(strip, left - digitWidth * (digit - '0'), top);
        left += digitWidth + spacing;
    }
}

}
