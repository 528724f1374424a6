#pragma once
#include <array>

#include "framework/ui/controls/ButtonListener.h"
#include "framework/ui/controls/ScrollbuttonWidget.h"

namespace Lumo {

class ScrollListener;

// A scroll bar: it shows `pageSize` of `maxValue` units from `value` on. Disabled while everything fits the page.
class ScrollbarWidget : public Widget, public ButtonListener {
public:
    explicit ScrollbarWidget(ScrollListener* listener);

    virtual void SetHideWhenNoScroll(bool hide);
    virtual void SetHorizontal(bool horizontal);
    virtual void ResizeScrollbar(int x, int y, int width, int height);
    virtual void SetMaxValue(double value);
    virtual void SetPageSize(double value);
    virtual void SetValue(double value);
    virtual bool AtBottom() const { return maxValue - pageSize - value <= 1; }
    virtual void GoToBottom();

    // Pixels along the bar.
    virtual int GetTrackSize() const;
    virtual int GetThumbSize() const;
    virtual int GetThumbPosition() const;
    virtual void SetThumbPosition(int position);
    virtual int ThumbCompare(int x, int y) const;  // -1 before the thumb, 0 on it, 1 behind it

    void Draw(Graphics& graphics) override;
    virtual void DrawThumb(Graphics& graphics, int x, int y, int width, int height);
    void RemoveAllWidgets(bool deleteThem = false, bool recursive = false) override;

    using Widget::MouseDown;
    using Widget::MouseUp;
    void Update() override;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseUp(int x, int y, int button, int clickCount) override;
    void MouseDrag(int x, int y) override;
    void ButtonPressed(int id) override;
    void ButtonHeld(int id) override;

    ScrollbuttonWidget decrementButton{this, ScrollbuttonWidget::Decrement};
    ScrollbuttonWidget incrementButton{this, ScrollbuttonWidget::Increment};
    bool hideWhenNoScroll = false;
    int id = 1;
    double value = 0, maxValue = 0, pageSize = 0;
    bool horizontal = false;
    ScrollListener* listener;

protected:
    virtual void ClampValue();

private:
    int Along(int alongX, int alongY) const { return horizontal ? alongX : alongY; }
    std::array<Widget*, 3> Parts() { return {this, &decrementButton, &incrementButton}; }
    int ButtonSize() const { return decrementButton.width; }
    void FillTrack(Graphics& graphics, int from, int to, bool pressed);

    bool thumbPressed = false;
    int thumbPositionAtPress = 0;
    int pressedAt = 0;
    int trackPress = 0;  // -1 held before the thumb, 1 behind it
    int trackRepeat = 0, buttonRepeat = 0;
    int lastMouseX = 0, lastMouseY = 0;
};

}
