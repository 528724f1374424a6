#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/images/Image.h"
#include "framework/ui/Widget.h"

namespace Lumo {

class SliderListener;

// A thumb on a track, for a value from 0 to 1. The track's picture is cut in three: two ends and a middle that repeats.
class Slider : public Widget {
public:
    Slider(const Ref<Image>& trackImage, const Ref<Image>& thumbImage, int id, SliderListener* listener);

    virtual void SetValue(double value);  // does not tell the listener

    void Draw(Graphics& graphics) override;
    using Widget::MouseDown;
    using Widget::MouseUp;
    void MouseDown(int x, int y, int clickCode) override;
    void MouseUp(int x, int y) override;
    void MouseDrag(int x, int y) override;
    void MouseMove(int x, int y) override;
    void MouseLeave() override;

    SliderListener* listener;
    double value = 0;
    int id;
    Ref<Image> trackImage, thumbImage;
    bool dragging = false;
    bool horizontal = true;

private:
    int Along(int alongX, int alongY) const { return horizontal ? alongX : alongY; }
    int ThumbLength() const;
    int ThumbPosition() const;
    bool IsOnThumb(int along) const;
    void DrawTrack(Graphics& graphics);

    int dragOffset = 0;
};

}
