#pragma once
#include <string>

#include "framework/ui/controls/Dialog.h"
#include "game/boards/talk/BoxStyle.h"
#include "game/shell/texts/Fonts.h"

// What speech boxes and tooltips share: a frame that grows out of a point, then a text with a time to read it. A click
// on it belongs to its owner; without an owner the mouse goes through it. (DialogFrameDiag places the box beside a
// speaker.)
class PopUpBox : public Lumo::Dialog {
public:
    PopUpBox(Lumo::Image* picture, const Fonts::Entry& font, const std::string& text, const BoxStyle& style,
             Lumo::Widget* owner, Point anchor);

    // The whole text appears as soon as the box has grown. Typing only makes a sound, and takes the first click.
    bool IsTyping() const;
    virtual void FinishTyping();
    void SkipPopIn();

    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    using Dialog::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseMove(int x, int y) override;
    void MouseDrag(int, int) override {}

protected:
    struct TextSize {
        int width = 0, height = 0;
        int lastLineWidth = 0;
    };
    TextSize MeasureLines(int widthLimit) const;
    bool HasPoppedIn() const { return elapsed >= style.animTime; }
    virtual void DrawContent(Lumo::Graphics& graphics);

    Point anchor;     // in the parent
    Point startSize;  // of the frame, when it begins to grow
    Rect textRect;

private:
    float GetTypingEnd() const { return style.animTime + float(letters) * style.charDelay; }
    int GetLineSpacing() const { return bodyFont->GetHeight() + bodyLineSpacingOffset; }
    Rect GetFrameRect(float progress) const;

    Lumo::Widget* owner;
    BoxStyle style;
    int letters;
    float elapsed = 0;
};

int CountVisibleCharacters(const std::string& text);                                 // colour tags don't count
Point ToOwner(const Lumo::Widget& owner, const Lumo::Widget& widget, int x, int y);  // a point of the widget

inline void LeaveParent(Lumo::Widget& widget) {
    if (widget.parent) widget.parent->RemoveWidget(&widget);
}
