#pragma once
#include <string>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/display/Font.h"
#include "framework/ui/Widget.h"

namespace Lumo {

class EditListener;

// One line of text to type in, with selection, paste and one step of undo.
class EditWidget : public Widget {
public:
    explicit EditWidget(EditListener* listener);

    // Text. Setting it selects the whole of it.
    virtual void SetText(const std::string& text, bool resetLeft = true);
    virtual void SetText(const std::wstring& text, bool resetLeft = true);
    std::string GetTextUtf8() const;
    virtual void SetFont(Font* font, Font* widthLimitFont = nullptr);  // keeps copies

    // Editing.
    virtual void HandleKey(int key, char character);
    virtual void SelectWord();
    virtual bool IsWordChar(wchar_t character) const;
    virtual int GetCharAt(int x, int y);
    virtual void ScrollToCursor(bool bigJump);

    using Widget::MarkDirty;
    using Widget::MouseDown;
    using Widget::MouseUp;
    using Widget::Resize;
    bool WantsFocus() const override { return true; }
    void MarkDirty() override;
    void Resize(int x, int y, int width, int height) override;
    void Update() override;
    void Draw(Graphics& graphics) override;
    void GotFocus() override;
    void LostFocus() override;
    void KeyDown(int key) override;
    void KeyChar(char character) override;
    void MouseEnter() override;
    void MouseLeave() override;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseDrag(int x, int y) override;
    void MouseUp(int x, int y, int button, int clickCount) override;

    enum EditColor { BackgroundColor, OutlineColor, TextColor, SelectionColor, SelectedTextColor };

    // A font in which the text must not grow wider than the limit; -1: than maxPixels.
    struct WidthLimit {
        Ref<Font> font;
        int width = -1;
    };

    int id = 1;
    std::wstring text;
    Ref<Font> font;
    std::vector<WidthLimit> widthLimits;
    EditListener* listener;
    bool alwaysShowSelection = false;
    int cursor = 0;
    int anchor = -1;       // the selection's other end; -1: none
    int leftPosition = 0;  // first visible character
    int blinkInterval = 40;
    int maxChars = -1;         // -1: any number
    int maxPixels = -1;        // -1 or 0: any width
    wchar_t passwordChar = 0;  // shown in place of the text

private:
    struct State {
        std::wstring text;
        int cursor = 0;
        int anchor = -1;
    };
    // What one key does besides the text itself.
    struct Stroke {
        bool shift = false;
        bool ctrl = false;
        bool clearSelection = false;
        bool changed = false;  // begins a new step of undo
    };
    static constexpr int noEdit = -2;

    void EnsureFont();
    std::wstring ShownText() const;
    int TextWidth(int from, int to) const;  // of what is shown
    bool HasSelection() const { return anchor != -1 && anchor != cursor; }
    void ReplaceSelection(const std::wstring& replacement);

    bool ApplyControlChar(char character, Stroke& stroke);
    bool ApplyKey(int key, Stroke& stroke);
    void TypeChar(char character, Stroke& stroke);
    void Paste(Stroke& stroke);
    void SwapUndo();
    void MoveLeft(const Stroke& stroke);
    void MoveRight(const Stroke& stroke);
    void Erase(bool beforeCursor, Stroke& stroke);
    bool CanType(wchar_t character);
    void ApplyLimits();
    State GetState() const { return {text, cursor, anchor}; }
    void SetState(const State& state);

    State undo;
    int lastEdit = noEdit;  // where typing continues the current step of undo
    bool selectingWord = false;
    bool cursorVisible = false;
    int blinkCount = 0;
};

}
