#include "framework/ui/controls/ScrollbarWidget.h"

#include <algorithm>

#include "framework/display/Graphics.h"
#include "framework/ui/controls/ScrollListener.h"

namespace Lumo {

namespace {

constexpr int repeatDelay = 25;  // updates before a held press repeats

}

ScrollbarWidget::ScrollbarWidget(ScrollListener* listener) : listener(listener) {
    AddWidget(&decrementButton);
    AddWidget(&incrementButton);
    ClampValue();
}

// Never deletes the buttons, which are members of the bar.
void ScrollbarWidget::RemoveAllWidgets(bool, bool recursive) { Widget::RemoveAllWidgets(false, recursive); }

void ScrollbarWidget::SetHideWhenNoScroll(bool hide) {
    hideWhenNoScroll = hide;
    if (!hide) return;
    for (Widget* part : Parts()) part->SetVisible(false);
}

void ScrollbarWidget::SetHorizontal(bool isHorizontal) {
    horizontal = decrementButton.horizontal = incrementButton.horizontal = isHorizontal;
}

void ScrollbarWidget::ResizeScrollbar(int newX, int newY, int newWidth, int newHeight) {
    Resize(newX, newY, newWidth, newHeight);
    int size = horizontal ? height : width;
    decrementButton.Resize(0, 0, size, size);
    incrementButton.Resize(horizontal ? width - size : 0, horizontal ? 0 : height - size, size, size);
}

void ScrollbarWidget::SetMaxValue(double newMax) {
    maxValue = newMax;
    ClampValue();
    MarkDirty();
}

void ScrollbarWidget::SetPageSize(double newSize) {
    pageSize = newSize;
    ClampValue();
    MarkDirty();
}

void ScrollbarWidget::SetValue(double newValue) {
    value = newValue;
    ClampValue();
    if (listener) listener->ScrollPositionChanged(id, value);
    MarkDirty();
}

void ScrollbarWidget::GoToBottom() {
    value = maxValue - pageSize;
    ClampValue();
    SetValue(value);
}

void ScrollbarWidget::ClampValue() {
    double before = value;
    value = std::max(0.0, std::min(value, maxValue - pageSize));
    bool canScroll = maxValue > pageSize;
    for (Widget* part : Parts()) {
        part->SetDisabled(!canScroll);
        if (hideWhenNoScroll) part->SetVisible(canScroll);
    }
    if (value != before && listener) listener->ScrollPositionChanged(id, value);
}

int ScrollbarWidget::GetTrackSize() const { return Along(width, height) - 2 * ButtonSize(); }

int ScrollbarWidget::GetThumbSize() const {
    if (maxValue <= 0 || maxValue < pageSize) return 0;
    return std::max(8, int(GetTrackSize() * pageSize / maxValue + 0.5));
}

int ScrollbarWidget::GetThumbPosition() const {
    if (maxValue <= pageSize) return ButtonSize();
    return int((GetTrackSize() - GetThumbSize()) * value / (maxValue - pageSize) + 0.5) + ButtonSize();
}

void ScrollbarWidget::SetThumbPosition(int position) {
    int way = GetTrackSize() - GetThumbSize();
    SetValue(way > 0 ? (maxValue - pageSize) * (position - ButtonSize()) / way : 0);
}

int ScrollbarWidget::ThumbCompare(int pointX, int pointY) const {
    int place = Along(pointX, pointY) - GetThumbPosition();
    return place < 0 ? -1 : place >= GetThumbSize() ? 1 : 0;
}

void ScrollbarWidget::MouseDown(int mouseX, int mouseY, int, int) {
    lastMouseX = mouseX;
    lastMouseY = mouseY;
    if (disabled) return;
    int side = ThumbCompare(mouseX, mouseY);
    if (side == 0) {
        thumbPressed = true;
        thumbPositionAtPress = GetThumbPosition();
        pressedAt = Along(mouseX, mouseY);
    } else {
        trackPress = side;
        trackRepeat = 0;
        SetValue(value + side * pageSize);
    }
}

void ScrollbarWidget::MouseDrag(int mouseX, int mouseY) {
    lastMouseX = mouseX;
    lastMouseY = mouseY;
    if (thumbPressed) SetThumbPosition(thumbPositionAtPress + Along(mouseX, mouseY) - pressedAt);
}

void ScrollbarWidget::MouseUp(int, int, int, int) {
    trackPress = 0;
    thumbPressed = false;
    MarkDirty();
}

void ScrollbarWidget::Update() {
    Widget::Update();
    if (trackPress == 0) return;
    if (ThumbCompare(lastMouseX, lastMouseY) != trackPress) {
        trackPress = 0;
        MarkDirty();
    } else if (++trackRepeat >= repeatDelay) {
        trackRepeat = repeatDelay - 5;
        SetValue(value + trackPress * pageSize);
    }
}

void ScrollbarWidget::ButtonPressed(int buttonId) {
    buttonRepeat = 0;
    SetValue(value + (buttonId == ScrollbuttonWidget::Increment ? 1 : -1));
}

void ScrollbarWidget::ButtonHeld(int buttonId) {
    if (++buttonRepeat < repeatDelay) return;
    ButtonPressed(buttonId);
    buttonRepeat = repeatDelay - 1;
}

void ScrollbarWidget::Draw(Graphics& graphics) {
    int thumb = GetThumbPosition(), size = GetThumbSize();
    FillTrack(graphics, ButtonSize(), thumb, trackPress < 0);
    FillTrack(graphics, thumb + size, ButtonSize() + GetTrackSize(), trackPress > 0);
    if (size <= 0) return;
    if (horizontal) DrawThumb(graphics, thumb, 0, size, height);
    else DrawThumb(graphics, 0, thumb, width, size);
}

void ScrollbarWidget::FillTrack(Graphics& graphics, int from, int to, bool pressed) {
    int gray = pressed ? 48 : 232;
    graphics.SetColor(Color(gray, gray, gray));
    graphics.FillRect(horizontal ? Rect(from, 0, to - from, height) : Rect(0, from, width, to - from));
}

void ScrollbarWidget::DrawThumb(Graphics& graphics, int left, int top, int thumbWidth, int thumbHeight) {
    ScrollbuttonWidget::DrawRaisedBox(graphics, Rect(left, top, thumbWidth, thumbHeight));
}

}
