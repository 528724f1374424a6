#pragma once
#include <string>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/display/Font.h"
#include "framework/ui/Widget.h"
#include "framework/ui/controls/ScrollListener.h"

namespace Lumo {

class ListListener;
class ScrollbarWidget;

// Lines of text that scroll and can be clicked. Lists linked as columns make one table: they share rows, highlight,
// selection and order.
class ListWidget : public Widget, public ScrollListener {
public:
    ListWidget(Font* font, ListListener* listener);

    // Lines. A sorted line goes before the first one that is greater.
    virtual int AddLine(const std::string& text, bool sorted);
    virtual void SetLine(int row, const std::string& text);
    virtual void RemoveLine(int row);
    virtual void RemoveAll();
    virtual int GetLineCount() const { return int(lines.size()); }
    virtual std::string GetStringAt(int row) const;
    virtual int GetLineIndex(const std::string& text) const;
    virtual void Sort(bool ascending);
    virtual std::string GetSortKey(int row) const;

    // Looks.
    using Widget::SetColor;
    virtual void SetColor(const std::string& text, const Color& color);
    virtual void SetLineColor(int row, const Color& color);
    virtual void SetSelect(int row);
    virtual int GetOptimalWidth() const;
    virtual int GetOptimalHeight() const;

    using Widget::Resize;
    void Resize(int x, int y, int width, int height) override;
    void Draw(Graphics& graphics) override;
    void ZOrderChanged() override;
    void OnDetached(WidgetManager* manager) override;
    void ScrollPositionChanged(int id, double position) override;

    using Widget::MouseDown;
    void MouseMove(int x, int y) override;
    void MouseLeave() override;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseWheel(int delta) override;

    enum ListColor { BackgroundColor, OutlineColor, TextColor, HighlightColor, SelectionBarColor, SelectedTextColor };
    enum Alignment { AlignLeft = 0, AlignCenter = 1, AlignRight = 2 };

    int id = 0;
    Ref<Font> font;
    ScrollbarWidget* scrollbar = nullptr;  // must have this list as its listener
    int alignment = AlignLeft;
    std::vector<std::string> lines;
    std::vector<Color> lineColors;
    double position = 0;  // first visible row
    double pageSize = 0;  // visible rows
    int highlightedRow = -1;
    int selectedRow = -1;
    ListListener* listener;
    ListWidget* previousColumn = nullptr;
    ListWidget* nextColumn = nullptr;
    bool sortByNextColumn = false;  // the next column counts first
    bool drawOutline = true;
    int minSortKeyLength = 0;  // shorter keys get leading zeros, so that numbers sort as such
    int itemHeight = -1;       // -1: the font's
    bool barUnderHighlight = false;
    bool handCursorOverRows = true;

private:
    template <class Action> void ForEachColumn(Action action);
    int RowHeight() const { return itemHeight == -1 ? font->GetHeight() : itemHeight; }
    bool HasRow(int row) const { return row >= 0 && row < GetLineCount(); }
    void Highlight(int row);
    void UpdateScrollbar();
    void DrawRow(Graphics& text, Graphics& bar, int row);
};

}
