#pragma once
#include <string>
#include <vector>

#include "framework/display/Color.h"
#include "framework/ui/Insets.h"
#include "framework/ui/WidgetContainer.h"

namespace Lumo {

class Image;

// Everything on the screen that draws, moves or listens: boards, dialogs, buttons. Mouse positions are relative to its
// own corner. A widget leaves the tree when it dies; during an event delete it with LumoAppBase::SafeDeleteWidget.
class Widget : public WidgetContainer {
public:
    Widget() = default;
    ~Widget() override;

    using WidgetContainer::MarkDirty;

    // Place and state.
    virtual void Resize(const Rect& rect);
    virtual void Resize(int x, int y, int width, int height);
    virtual void Move(int x, int y);
    virtual void SetVisible(bool visible);
    virtual void SetDisabled(bool disabled);
    virtual void ZOrderChanged() {}
    virtual bool WantsFocus() const { return wantsFocus; }
    virtual bool Contains(int x, int y) const;  // in the parent's coordinates
    virtual Rect GetMouseRect() const;
    virtual bool IsPointSolid(int, int) const { return true; }
    virtual void SetHandCursor(bool on);

    // Colours by small numbers that each class gives a meaning.
    virtual void SetColors(const int (*colors)[3], int count);
    virtual void SetColors(const int (*colors)[4], int count);
    virtual void SetColor(int index, const Color& color);
    virtual const Color& GetColor(int index) const;
    virtual Color GetColor(int index, const Color& fallback) const;

    // Drawing above all ordinary widgets: queue with DeferOverlay, paint in DrawOverlay.
    void DeferOverlay(int priority = 0);
    virtual void DrawOverlay(Graphics& graphics, int priority);
    virtual void DrawOverlay(Graphics&) {}

    // Keyboard.
    virtual void GotFocus() { hasFocus = true; }
    virtual void LostFocus() { hasFocus = false; }
    virtual void KeyChar(char) {}
    virtual void KeyDown(int key);  // Tab and Shift+Tab move the focus
    virtual void KeyUp(int) {}

    // Mouse. Buttons: 0 left, 1 right, 2 middle. Click codes: 1, 2 left, -1, -2 right, 3 middle.
    virtual void MouseEnter() {}
    virtual void MouseLeave() {}
    virtual void MouseMove(int, int) {}
    virtual void MouseDown(int x, int y, int clickCode);
    virtual void MouseDown(int, int, int /*button*/, int /*clickCount*/) {}
    virtual void MouseUp(int x, int y, int clickCode);
    virtual void MouseUp(int, int, int /*button*/, int /*clickCount*/) {}
    virtual void MouseUp(int, int) {}
    virtual void MouseDrag(int, int) {}
    virtual void MouseWheel(int) {}

    // Text, with colour tags.
    virtual Rect WriteCenteredLine(Graphics& graphics, int y, const std::wstring& text);
    virtual Rect WriteCenteredLine(Graphics& graphics, int y, const std::string& text);
    virtual Rect WriteCenteredLine(Graphics& graphics, int y, const std::wstring& text, const Color& textColor,
                                   const Color& shadowColor, const Point& shadowOffset = {1, 2});
    virtual Rect WriteCenteredLine(Graphics& graphics, int y, const std::string& text, const Color& textColor,
                                   const Color& shadowColor, const Point& shadowOffset = {1, 2});
    virtual int WriteString(Graphics& graphics, const std::wstring& text, int x, int y, int width = -1,
                            int justification = -1, bool draw = true, int start = 0, int length = -1);
    virtual int WriteString(Graphics& graphics, const std::string& text, int x, int y, int width = -1,
                            int justification = -1, bool draw = true, int start = 0, int length = -1);
    virtual int WriteWordWrapped(Graphics& graphics, const Rect& rect, const std::wstring& text, int lineSpacing = -1,
                                 int justification = -1);
    virtual int WriteWordWrapped(Graphics& graphics, const Rect& rect, const std::string& text, int lineSpacing = -1,
                                 int justification = -1);
    virtual int GetWordWrappedHeight(Graphics& graphics, int width, const std::wstring& text, int lineSpacing = -1);
    virtual int GetWordWrappedHeight(Graphics& graphics, int width, const std::string& text, int lineSpacing = -1);
    virtual int CountDigits(int number) const;
    virtual void DrawDigitStripNumber(Graphics& graphics, int number, int x, int y, Image* strip, int spacing = 0);

    bool visible = true;
    bool mouseVisible = true;  // false: only its children can be hit
    bool disabled = false;
    bool hasFocus = false;
    bool isDown = false;
    bool isOver = false;
    bool hasTransparencies = false;
    std::vector<Color> colors;
    Insets mouseInsets;
    bool handCursorOnHover = false;
    bool wantsFocus = false;
    Widget* tabPrevious = nullptr;
    Widget* tabNext = nullptr;

protected:
    void SetAppCursor(int number);  // does nothing while detached

private:
    void MarkDirtyAnew();
};

}
