#include "framework/ui/controls/EditWidget.h"

#include <locale.h>

#include <algorithm>
#include <cwctype>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/display/Graphics.h"
#include "framework/ui/WidgetManager.h"
#include "framework/ui/controls/EditListener.h"
#include "framework/ui/fonts/DefaultFont.h"
#include "platform/system/Text.h"
#include "platform/window/Keys.h"

namespace Lumo {

namespace {

enum ControlChar { CtrlC = 3, CtrlV = 22, CtrlX = 24, CtrlZ = 26 };

constexpr int margin = 4;  // left and right of the text

}

EditWidget::EditWidget(EditListener* listener) : listener(listener) {
    static const int table[][3] = {{255, 255, 255}, {0, 0, 0}, {0, 0, 0}, {0, 0, 0}, {255, 255, 255}};
    SetColors(table, 5);
}

// --- Text

void EditWidget::SetText(const std::string& newText, bool resetLeft) { SetText(Utf8ToWide(newText), resetLeft); }

void EditWidget::SetText(const std::wstring& newText, bool resetLeft) {
    SetState({newText, int(newText.size()), 0});
    lastEdit = noEdit;
    if (resetLeft) leftPosition = 0;
    else ScrollToCursor(true);
    MarkDirty();
}

void EditWidget::SetState(const State& state) {
    text = state.text;
    cursor = state.cursor;
    anchor = state.anchor;
}

std::string EditWidget::GetTextUtf8() const { return WideToUtf8(text); }

void EditWidget::SetFont(Font* newFont, Font* widthLimitFont) {
    font = newFont ? newFont->Duplicate() : nullptr;
    std::vector<WidthLimit> limits;
    if (widthLimitFont) limits.push_back({widthLimitFont->Duplicate(), -1});
    widthLimits = limits;
}

void EditWidget::EnsureFont() {
    if (!font) font = DefaultFont(10);
}

std::wstring EditWidget::ShownText() const { return passwordChar ? std::wstring(text.size(), passwordChar) : text; }

int EditWidget::TextWidth(int from, int to) const { return font->StringWidth(ShownText().substr(from, to - from)); }

// --- Keys

void EditWidget::KeyChar(char character) { HandleKey(0, character); }

void EditWidget::KeyDown(int key) {
    bool isLetter = key >= 'A' && key <= 'Z';  // comes as a character
    if (!isLetter && (!listener || listener->AllowEditKey(id, key))) HandleKey(key, 0);
    Widget::KeyDown(key);
}

void EditWidget::HandleKey(int key, char character) {
    if (key == platform::KeyShift || key == platform::KeyControl) return;
    EnsureFont();
    State before = GetState(), undoBefore = undo;
    const int lastEditBefore = lastEdit;
    Stroke stroke;
    stroke.shift = manager && manager->keyDown[platform::KeyShift];
    stroke.ctrl = manager && manager->keyDown[platform::KeyControl];
    stroke.clearSelection = !stroke.shift;
    if (stroke.shift && anchor == -1) anchor = cursor;

    if (!ApplyControlChar(character, stroke) && !ApplyKey(key, stroke)) TypeChar(character, stroke);
    ApplyLimits();
    cursor = std::clamp(cursor, 0, int(text.size()));
    anchor = std::min(anchor, int(text.size()));
    if (cursor != before.cursor) {
        blinkCount = 0;
        cursorVisible = true;
    }
    if (stroke.clearSelection || anchor == cursor) anchor = -1;
    if (listener && !listener->AllowEditText(id, text)) {
        SetState(before);
        undo = undoBefore;
    }
    if (text == before.text) lastEdit = lastEditBefore;  // the field is full, or the listener refused
    else if (stroke.changed) undo = before;
    ScrollToCursor(true);
    MarkDirty();
}

bool EditWidget::ApplyControlChar(char character, Stroke& stroke) {
    switch (character) {
    case CtrlC:
        if (HasSelection()) stroke.clearSelection = false;
        return true;
    case CtrlX:
        if (!HasSelection()) return true;
        ReplaceSelection(L"");
        stroke.changed = true;
        return true;
    case CtrlV: Paste(stroke); return true;
    case CtrlZ:
        SwapUndo();
        stroke.clearSelection = false;
        return true;
    }
    return false;
}

bool EditWidget::ApplyKey(int key, Stroke& stroke) {
    switch (key) {
    case platform::KeyArrowLeft: MoveLeft(stroke); return true;
    case platform::KeyArrowRight: MoveRight(stroke); return true;
    case platform::KeyHome: cursor = 0; return true;
    case platform::KeyEnd: cursor = int(text.size()); return true;
    case platform::KeyBackspace: Erase(true, stroke); return true;
    case platform::KeyDelete: Erase(false, stroke); return true;
    case platform::KeyReturn:
        if (listener) listener->EditTextEntered(id, text);
        return true;
    }
    return false;
}

// Typing that continues right after the last character belongs to the same step of undo.
void EditWidget::TypeChar(char character, Stroke& stroke) {
    std::wstring typed = platform::CodePageToWide(std::string(1, character));
    if (typed.empty() || !CanType(typed[0])) {
        stroke.clearSelection = false;
        return;
    }
    stroke.changed = HasSelection() || lastEdit != cursor - 1;
    ReplaceSelection(typed);
}

bool EditWidget::CanType(wchar_t character) {
    return character >= 32 && font->CharWidth(character) > 0 && (!listener || listener->AllowEditChar(id, character));
}

void EditWidget::ReplaceSelection(const std::wstring& replacement) {
    int start = HasSelection() ? std::min(cursor, anchor) : cursor;
    int end = HasSelection() ? std::max(cursor, anchor) : cursor;
    text.replace(start, end - start, replacement);
    cursor = start + int(replacement.size());
    anchor = -1;
    lastEdit = cursor - 1;
}

void EditWidget::Paste(Stroke& stroke) {
    std::wstring pasted = manager && manager->app ? platform::CodePageToWide(manager->app->GetClipboard()) : L"";
    if (pasted.empty()) return;
    pasted.erase(std::min(pasted.find_first_of(L"\r\n"), pasted.size()));
    std::erase_if(pasted, [this](wchar_t character) { return !CanType(character); });
    ReplaceSelection(pasted);
    stroke.changed = true;
    lastEdit = noEdit;
}

void EditWidget::SwapUndo() {
    lastEdit = noEdit;
    State now = GetState();
    SetState(undo);
    undo = now;
}

void EditWidget::MoveLeft(const Stroke& stroke) {
    if (stroke.ctrl) {
        std::wstring shown = ShownText();
        while (cursor > 0 && !IsWordChar(shown[cursor - 1])) --cursor;
        while (cursor > 0 && IsWordChar(shown[cursor - 1])) --cursor;
    } else if (stroke.shift || !HasSelection()) {
        --cursor;
    } else {
        cursor = std::min(cursor, anchor);
    }
}

void EditWidget::MoveRight(const Stroke& stroke) {
    if (stroke.ctrl) {
        std::wstring shown = ShownText();
        int last = int(shown.size()) - 1;
        while (cursor < last && IsWordChar(shown[cursor + 1])) ++cursor;
        while (cursor < last && !IsWordChar(shown[cursor + 1])) ++cursor;
    }
    if (stroke.shift || !HasSelection()) ++cursor;
    else cursor = std::max(cursor, anchor);
}

void EditWidget::Erase(bool beforeCursor, Stroke& stroke) {
    if (HasSelection()) {
        ReplaceSelection(L"");
        stroke.changed = true;
        return;
    }
    int victim = beforeCursor ? cursor - 1 : cursor;
    if (victim < 0 || victim >= int(text.size())) return;
    text.erase(victim, 1);
    cursor = victim;
    anchor = -1;
    stroke.changed = cursor != lastEdit;
    lastEdit = beforeCursor ? cursor - 1 : cursor;
}

void EditWidget::ApplyLimits() {
    if (maxChars >= 0 && int(text.size()) > maxChars) text.resize(maxChars);
    auto shorten = [this](Font& limitFont, int limit) {
        while (limit > 0 && !text.empty() && limitFont.StringWidth(text) > limit) text.pop_back();
    };
    for (const WidthLimit& limit : widthLimits) shorten(*limit.font, limit.width > 0 ? limit.width : maxPixels);
    if (widthLimits.empty()) shorten(*font, maxPixels);
}

// --- Selection and scrolling

bool EditWidget::IsWordChar(wchar_t character) const {
    // The program runs in the "C" locale, which has no letters beyond ASCII.
    static const locale_t letters = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return character == L'_' || (letters ? iswalnum_l(character, letters) : std::iswalnum(character));
}

void EditWidget::SelectWord() {
    std::wstring shown = ShownText();
    int length = int(shown.size());
    if (cursor >= length) return;
    anchor = cursor;
    while (anchor > 0 && IsWordChar(shown[anchor - 1])) --anchor;
    while (cursor < length - 1 && IsWordChar(shown[cursor + 1])) ++cursor;
    ++cursor;
}

int EditWidget::GetCharAt(int mouseX, int) {
    EnsureFont();
    int result = 0;
    for (int i = leftPosition; i < int(text.size()); ++i)
        if (mouseX >= (TextWidth(leftPosition, i) + TextWidth(leftPosition, i + 1)) / 2 + 5) result = i + 1;
    return result;
}

void EditWidget::ScrollToCursor(bool bigJump) {
    int step = bigJump ? 10 : 1;
    while (cursor < leftPosition) {
        leftPosition = std::max(0, leftPosition - step);
        MarkDirty();
    }
    if (!font || width < 2 * margin + 1) return;
    int furthest = std::min(cursor, int(text.size()) - 1);
    while (leftPosition < furthest && TextWidth(0, cursor) - TextWidth(0, leftPosition) >= width - 2 * margin) {
        leftPosition = std::min(leftPosition + step, furthest);
        MarkDirty();
    }
}

void EditWidget::MouseDown(int mouseX, int mouseY, int, int clickCount) {
    anchor = -1;
    cursor = GetCharAt(mouseX, mouseY);
    if (clickCount > 1) {
        selectingWord = true;
        SelectWord();
    }
    MarkDirty();
    ScrollToCursor(false);
}

void EditWidget::MouseDrag(int mouseX, int mouseY) {
    if (anchor == -1) anchor = cursor;
    cursor = GetCharAt(mouseX, mouseY);
    MarkDirty();
    ScrollToCursor(false);
}

void EditWidget::MouseUp(int mouseX, int mouseY, int, int) {
    if (anchor == cursor) anchor = -1;
    if (selectingWord) {
        selectingWord = false;
        anchor = -1;
        cursor = GetCharAt(mouseX, mouseY);
        SelectWord();
    }
    MarkDirty();
}

void EditWidget::MouseEnter() { SetAppCursor(3); }

void EditWidget::MouseLeave() { SetAppCursor(0); }

// --- Looks

void EditWidget::GotFocus() {
    Widget::GotFocus();
    cursorVisible = true;
    blinkCount = 0;
    MarkDirty();
}

void EditWidget::LostFocus() {
    Widget::LostFocus();
    cursorVisible = false;
    MarkDirty();
}

void EditWidget::Update() {
    Widget::Update();
    if (!hasFocus || ++blinkCount <= blinkInterval) return;
    blinkCount = 0;
    cursorVisible = !cursorVisible;
    MarkDirty();
}

void EditWidget::Resize(int newX, int newY, int newWidth, int newHeight) {
    Widget::Resize(newX, newY, newWidth, newHeight);
    ScrollToCursor(false);
}

void EditWidget::MarkDirty() {
    if (GetColor(BackgroundColor).alpha == 255) Widget::MarkDirty();
    else MarkDirtyWithBelow();
}

void EditWidget::Draw(Graphics& graphics) {
    EnsureFont();
    graphics.SetColor(GetColor(BackgroundColor));
    graphics.FillRect(0, 0, width, height);

    std::wstring shown = ShownText().substr(leftPosition);
    int top = (height - font->GetHeight()) / 2, room = width - 2 * margin;
    auto drawText = [&](const Rect& area, EditColor color) {
        Graphics clipped(graphics);
        clipped.ClipRect(area);
        clipped.SetFont(font.Get());
        clipped.SetColor(GetColor(color));
        clipped.DrawString(shown, margin, top + font->GetAscent());
    };
    drawText(Rect(margin, 0, room, height), TextColor);

    // Without a selection the band is the cursor: two pixels wide, or empty while it is blinked off.
    if (hasFocus || alwaysShowSelection) {
        int hidden = TextWidth(0, leftPosition);
        int cursorX = TextWidth(0, cursor) - hidden + (cursorVisible ? 0 : 2);
        int endX = HasSelection() ? TextWidth(0, anchor) - hidden : TextWidth(0, cursor) - hidden + 2;
        int left = std::clamp(std::min(cursorX, endX), 0, std::max(0, room));
        int right = std::clamp(std::max(cursorX, endX), 0, std::max(0, room));
        Rect band(margin + left, top, right - left, font->GetHeight());
        graphics.SetColor(GetColor(SelectionColor));
        graphics.FillRect(band);
        drawText(band, SelectedTextColor);
    }
    graphics.SetColor(GetColor(OutlineColor));
    graphics.DrawRect(0, 0, width - 1, height - 1);
}

}
