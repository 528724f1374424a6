#include "framework/ui/controls/ListWidget.h"

#include <algorithm>
#include <numeric>

#include "framework/display/Graphics.h"
#include "framework/ui/controls/ListListener.h"
#include "framework/ui/controls/ScrollbarWidget.h"
#include "framework/ui/fonts/DefaultFont.h"

namespace Lumo {

ListWidget::ListWidget(Font* font, ListListener* listener)
    : font(font ? Ref<Font>(font) : DefaultFont(10)), listener(listener) {
    static const int table[][3] = {{255, 255, 255}, {255, 255, 255}, {0, 0, 0},
                                   {0, 192, 0},     {0, 0, 128},     {255, 255, 255}};
    SetColors(table, 6);
}

template <class Action> void ListWidget::ForEachColumn(Action action) {
    ListWidget* column = this;
    while (column->previousColumn) column = column->previousColumn;
    for (; column; column = column->nextColumn) {
        action(*column);
        column->MarkDirty();
    }
}

void ListWidget::UpdateScrollbar() {
    if (scrollbar) scrollbar->SetMaxValue(GetLineCount());
}

int ListWidget::AddLine(const std::string& text, bool sorted) {
    auto greater =
        std::find_if(lines.begin(), lines.end(), [&](const std::string& line) { return sorted && line > text; });
    int row = int(greater - lines.begin());
    ForEachColumn([&](ListWidget& column) {
        int place = std::min(row, column.GetLineCount());
        column.lines.insert(column.lines.begin() + place, &column == this ? text : "-");
        column.lineColors.insert(column.lineColors.begin() + place, GetColor(TextColor));
    });
    UpdateScrollbar();
    return row;
}

void ListWidget::SetLine(int row, const std::string& text) {
    if (!HasRow(row)) return;
    lines[row] = text;
    MarkDirty();
}

void ListWidget::RemoveLine(int row) {
    if (!HasRow(row)) return;
    ForEachColumn([&](ListWidget& column) {
        if (!column.HasRow(row)) return;
        column.lines.erase(column.lines.begin() + row);
        column.lineColors.erase(column.lineColors.begin() + row);
        if (!column.HasRow(column.highlightedRow)) column.highlightedRow = -1;
        if (!column.HasRow(column.selectedRow)) column.selectedRow = -1;
    });
    UpdateScrollbar();
}

void ListWidget::RemoveAll() {
    ForEachColumn([](ListWidget& column) {
        column.lines.clear();
        column.lineColors.clear();
        column.highlightedRow = column.selectedRow = -1;
    });
    UpdateScrollbar();
}

std::string ListWidget::GetStringAt(int row) const { return HasRow(row) ? lines[row] : ""; }

int ListWidget::GetLineIndex(const std::string& text) const {
    auto place = std::find(lines.begin(), lines.end(), text);
    return place == lines.end() ? -1 : int(place - lines.begin());
}

std::string ListWidget::GetSortKey(int row) const {
    std::string key = GetStringAt(row);
    if (int(key.size()) < minSortKeyLength) key.insert(0, minSortKeyLength - key.size(), '0');
    if (!nextColumn) return key;
    std::string next = nextColumn->GetSortKey(row);
    return sortByNextColumn ? next + key : key + next;
}

void ListWidget::Sort(bool ascending) {
    std::vector<std::string> keys;
    for (int row = 0; row < GetLineCount(); ++row) keys.push_back(GetSortKey(row));
    std::vector<int> order(keys.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(),
                     [&](int a, int b) { return ascending ? keys[a] < keys[b] : keys[a] > keys[b]; });
    ForEachColumn([&](ListWidget& column) {
        std::vector<std::string> sortedLines;
        std::vector<Color> sortedColors;
        for (int row : order) {
            sortedLines.push_back(column.GetStringAt(row));
            sortedColors.push_back(column.HasRow(row) ? column.lineColors[row] : GetColor(TextColor));
        }
        column.lines = sortedLines;
        column.lineColors = sortedColors;
    });
}

void ListWidget::SetColor(const std::string& text, const Color& color) { SetLineColor(GetLineIndex(text), color); }

void ListWidget::SetLineColor(int row, const Color& color) {
    if (!HasRow(row)) return;
    ForEachColumn([&](ListWidget& column) {
        if (column.HasRow(row)) column.lineColors[row] = color;
    });
}

void ListWidget::SetSelect(int row) {
    ForEachColumn([&](ListWidget& column) { column.selectedRow = row; });
}

int ListWidget::GetOptimalWidth() const {
    int widest = 0;
    for (const std::string& line : lines) widest = std::max(widest, font->StringWidth(line));
    return widest + 16;
}

int ListWidget::GetOptimalHeight() const { return RowHeight() * GetLineCount() + 8; }

void ListWidget::Resize(int newX, int newY, int newWidth, int newHeight) {
    Widget::Resize(newX, newY, newWidth, newHeight);
    int rowHeight = RowHeight();
    pageSize = rowHeight > 0 && rowHeight + 8 < height ? double(height - 8) / rowHeight : 1;
    if (scrollbar) scrollbar->SetPageSize(pageSize);
}

void ListWidget::ScrollPositionChanged(int barId, double newPosition) {
    if (nextColumn) nextColumn->ScrollPositionChanged(barId, newPosition);
    position = newPosition;
    MarkDirty();
}

void ListWidget::ZOrderChanged() {
    if (!parent) return;
    if (nextColumn) parent->PutInFront(nextColumn, this);
    if (scrollbar) parent->PutInFront(scrollbar, this);
}

void ListWidget::OnDetached(WidgetManager* oldManager) {
    Widget::OnDetached(oldManager);
    if (listener) listener->ListRemoved(id);
}

void ListWidget::Draw(Graphics& graphics) {
    graphics.SetColor(GetColor(BackgroundColor));
    graphics.FillRect(0, 0, width, height);
    Graphics text(graphics), bar(graphics);
    text.ClipRect(4, 4, width - 8, height - 8);
    text.SetFont(font.Get());
    bar.ClipRect(0, 4, width, height - 8);
    bar.SetColor(GetColor(SelectionBarColor));
    int first = std::max(0, int(position)), last = std::min(int(pageSize) + first + 1, GetLineCount() - 1);
    for (int row = first; row <= last; ++row) DrawRow(text, bar, row);
    if (!drawOutline) return;
    graphics.SetColor(GetColor(OutlineColor));
    graphics.DrawRect(0, 0, width - 1, height - 1);
}

void ListWidget::DrawRow(Graphics& text, Graphics& bar, int row) {
    int rowHeight = RowHeight();
    int top = int((row - position) * rowHeight) + 4;
    bool highlighted = row == highlightedRow, selected = row == selectedRow;
    if (selected || (highlighted && barUnderHighlight)) bar.FillRect(0, top, width, rowHeight);

    if (highlighted) text.SetColor(GetColor(HighlightColor));
    else if (selected && colors.size() > SelectedTextColor) text.SetColor(GetColor(SelectedTextColor));
    else text.SetColor(lineColors[row]);
    int room = width - font->StringWidth(lines[row]);
    int left = alignment == AlignLeft ? 4 : alignment == AlignCenter ? room / 2 : room - 4;
    int offset = itemHeight == -1 ? 0 : (rowHeight - font->GetHeight()) / 2;
    text.DrawString(lines[row], left, top + offset + font->GetAscent());
}

void ListWidget::Highlight(int row) {
    ForEachColumn([row](ListWidget& column) {
        int before = column.highlightedRow;
        column.highlightedRow = row;
        if (before != row && column.listener) column.listener->ListHighlightChanged(column.id, before, row);
    });
}

void ListWidget::MouseMove(int, int mouseY) {
    int rowHeight = RowHeight();
    int row = rowHeight > 0 ? int(double(mouseY - 4) / rowHeight + position) : -1;
    if (!HasRow(row)) row = -1;
    if (row != highlightedRow) Highlight(row);
    SetAppCursor(highlightedRow != -1 && handCursorOverRows ? 1 : 0);
}

void ListWidget::MouseLeave() {
    Highlight(-1);
    SetAppCursor(0);
}

// The rows may have moved under a mouse that rests.
void ListWidget::MouseDown(int mouseX, int mouseY, int, int clickCount) {
    MouseMove(mouseX, mouseY);
    if (highlightedRow != -1 && listener) listener->ListItemClicked(id, highlightedRow, clickCount);
}

void ListWidget::MouseWheel(int delta) {
    if (scrollbar && delta != 0) scrollbar->SetValue(scrollbar->value + (delta > 0 ? -5 : 5));
}

}
