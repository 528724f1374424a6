#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/display/SystemFont.h"
#include "platform/window/Window.h"

namespace platform {

FontDescription PointFont(const std::string& face, int points, bool bold = false);

// One thing on a form: a text, a field, a list or a button.
class FormControl {
public:
    enum Kind { Label, Report, LineEdit, TextEdit, List, Button };
    static constexpr int cPadding = 3, cScrollBarWidth = 8;

    FormControl(Kind kind, const std::string& text, const Box& box, const FontDescription& font);

    std::string Text() const;
    void SetText(const std::string& text);  // a list shows a row for each line
    bool IsEditable() const { return kind == LineEdit || kind == TextEdit; }
    bool Scrolls() const { return kind == Report || kind == TextEdit || kind == List; }
    bool Contains(const Place& place) const;

    // Input.
    void Type(const std::wstring& characters);
    void Press(int key);
    void Click(const Place& place);
    void Scroll(int rows);

    // The text as it is shown.
    struct Row {
        size_t start;
        std::wstring text;
    };
    const std::vector<Row>& Rows() const { return rows; }
    int VisibleRows() const;
    int CaretRow() const;
    int CaretX() const;  // from the start of its row

    const Kind kind;
    const Box box;
    const SystemFont font;
    std::function<void()> onUse;  // a button's click, a list's double click
    bool enabled = true;
    size_t limit = 0;          // characters that can be typed
    bool allSelected = false;  // of a field: the next character replaces everything
    int selectedRow = -1;      // of a list
    int topRow = 0;

private:
    void Erase(size_t start, size_t count);
    void BreakIntoRows();
    size_t FittingLength(size_t start, size_t end) const;
    void MoveCaret(size_t place);
    void MoveCaretTo(int row, int x);

    std::wstring text;
    std::vector<Row> rows;
    size_t caret = 0;
};

}
