#include "platform/forms/FormControl.h"

#include <algorithm>

#include "platform/system/Text.h"
#include "platform/window/Keys.h"

namespace platform {

FontDescription PointFont(const std::string& face, int points, bool bold) {
    return {face, (points * 96 + 36) / 72, bold};
}

FormControl::FormControl(Kind kind, const std::string& text, const Box& box, const FontDescription& font)
    : kind(kind), box(box), font(font) {
    SetText(text);
}

std::string FormControl::Text() const { return WideToUtf8(text); }

void FormControl::SetText(const std::string& newText) {
    text = Utf8ToWide(newText);
    std::erase(text, L'\r');
    caret = IsEditable() ? text.size() : 0;
    BreakIntoRows();
}

bool FormControl::Contains(const Place& place) const {
    return place.x >= box.x && place.x < box.x + box.width && place.y >= box.y && place.y < box.y + box.height;
}

void FormControl::Type(const std::wstring& characters) {
    if (!IsEditable()) return;
    if (allSelected) Erase(0, text.size());
    const std::wstring fitting = characters.substr(0, limit - std::min(limit, text.size()));
    text.insert(caret, fitting);
    BreakIntoRows();
    MoveCaret(caret + fitting.size());
}

void FormControl::Press(int key) {
    const int rowsDown = key == KeyArrowDown  ? 1
                         : key == KeyArrowUp  ? -1
                         : key == KeyPageDown ? VisibleRows()
                         : key == KeyPageUp   ? -VisibleRows()
                                              : 0;
    if (!IsEditable()) return Scroll(rowsDown);
    if (rowsDown) return MoveCaretTo(CaretRow() + rowsDown, CaretX());
    if (allSelected && (key == KeyBackspace || key == KeyDelete)) return Erase(0, text.size());
    switch (key) {
    case KeyBackspace: return caret > 0 ? Erase(caret - 1, 1) : void();
    case KeyDelete: return Erase(caret, 1);
    case KeyArrowLeft: return MoveCaret(caret - (caret > 0));
    case KeyArrowRight: return MoveCaret(caret + 1);
    case KeyHome: return MoveCaretTo(CaretRow(), 0);
    case KeyEnd: return MoveCaretTo(CaretRow(), INT32_MAX);
    case KeyReturn: return Type(L"\n");
    }
}

void FormControl::Click(const Place& place) {
    const int row = topRow + (place.y - box.y - cPadding) / std::max(font.Height(), 1);
    if (Scrolls() && place.x >= box.x + box.width - cScrollBarWidth) {
        selectedRow = -1;
        Scroll(int(rows.size()) * (place.y - box.y) / box.height - VisibleRows() / 2 - topRow);
    } else if (kind == List) {
        selectedRow = row < int(rows.size()) && !text.empty() ? row : -1;
    } else if (IsEditable()) {
        MoveCaretTo(row, place.x - box.x - cPadding);
    }
}

void FormControl::Scroll(int count) {
    if (Scrolls()) topRow = std::clamp(topRow + count, 0, std::max(int(rows.size()) - VisibleRows(), 0));
}

int FormControl::VisibleRows() const { return std::max((box.height - 2 * cPadding) / std::max(font.Height(), 1), 1); }

int FormControl::CaretRow() const {
    return int(std::count_if(rows.begin() + 1, rows.end(), [this](const Row& row) { return row.start <= caret; }));
}

int FormControl::CaretX() const {
    const Row& row = rows[size_t(CaretRow())];
    return font.Width(row.text.substr(0, caret - row.start));
}

void FormControl::Erase(size_t start, size_t count) {
    text.erase(start, count);
    BreakIntoRows();
    MoveCaret(start);
}

void FormControl::BreakIntoRows() {
    const bool wraps = kind == Label || kind == Report || kind == TextEdit;
    rows.clear();
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find(L'\n', start), text.size());
        const size_t length = wraps ? FittingLength(start, end) : end - start;
        rows.push_back({start, text.substr(start, length)});
        start = start + length == end ? end + 1 : start + length;
    }
}

// Breaks after the last blank that fits, or inside a word that is longer than a row.
size_t FormControl::FittingLength(size_t start, size_t end) const {
    int room = box.width - 2 * cPadding - (Scrolls() ? cScrollBarWidth : 0);
    size_t afterBlank = 0;
    for (size_t i = start; i < end; ++i) {
        room -= font.Width(std::wstring(1, text[i]));
        if (room < 0) return afterBlank ? afterBlank : std::max<size_t>(i - start, 1);
        if (text[i] == L' ') afterBlank = i + 1 - start;
    }
    return end - start;
}

void FormControl::MoveCaret(size_t place) {
    allSelected = false;
    caret = std::min(place, text.size());
    topRow = std::clamp(topRow, std::max(CaretRow() - VisibleRows() + 1, 0), CaretRow());
}

void FormControl::MoveCaretTo(int rowNumber, int x) {
    const Row& row = rows[size_t(std::clamp(rowNumber, 0, int(rows.size()) - 1))];
    size_t count = 0;
    while (count < row.text.size() && font.Width(row.text.substr(0, count + 1)) <= x) ++count;
    MoveCaret(row.start + count);
}

}
