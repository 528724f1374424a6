#include "framework/ui/controls/Slider.h"

#include <algorithm>

#include "framework/display/Graphics.h"
#include "framework/ui/controls/SliderListener.h"

namespace Lumo {

Slider::Slider(const Ref<Image>& trackImage, const Ref<Image>& thumbImage, int id, SliderListener* listener)
    : listener(listener), id(id), trackImage(trackImage), thumbImage(thumbImage) {}

void Slider::SetValue(double newValue) {
    value = std::clamp(newValue, 0.0, 1.0);
    MarkDirtyWithBelow();
}

int Slider::ThumbLength() const { return thumbImage ? Along(thumbImage->GetWidth(), thumbImage->GetHeight()) : 0; }

int Slider::ThumbPosition() const { return int((Along(width, height) - ThumbLength()) * value); }

bool Slider::IsOnThumb(int along) const { return along >= ThumbPosition() && along < ThumbPosition() + ThumbLength(); }

void Slider::Draw(Graphics& graphics) {
    if (trackImage) DrawTrack(graphics);
    if (!thumbImage) return;
    int across = Along(height - thumbImage->GetHeight(), width - thumbImage->GetWidth()) / 2;
    graphics.DrawImage(thumbImage.Get(), Along(ThumbPosition(), across), Along(across, ThumbPosition()));
}

void Slider::DrawTrack(Graphics& graphics) {
    int trackWidth = trackImage->GetWidth(), trackHeight = trackImage->GetHeight();
    int length = Along(width, height), cel = Along(trackWidth, trackHeight) / 3;
    int across = Along(height - trackHeight, width - trackWidth) / 2;
    if (cel == 0) return;
    auto drawCel = [&](Graphics& target, int number, int along) {
        Rect source = horizontal ? Rect(number * cel, 0, cel, trackHeight) : Rect(0, number * cel, trackWidth, cel);
        target.DrawImage(trackImage.Get(), Along(along, across), Along(across, along), source);
    };
    drawCel(graphics, 0, 0);
    Graphics middle(graphics);
    middle.ClipRect(horizontal ? Rect(cel, across, length - 2 * cel, trackHeight)
                               : Rect(across, cel, trackWidth, length - 2 * cel));
    for (int i = 0; i < (length - cel - 1) / cel; ++i) drawCel(middle, 1, (i + 1) * cel);
    drawCel(graphics, 2, length - cel);
}

void Slider::MouseDown(int mouseX, int mouseY, int) {
    int along = Along(mouseX, mouseY);
    if (IsOnThumb(along)) {
        SetAppCursor(2);
        dragging = true;
        dragOffset = along - ThumbPosition();
    } else {
        SetAppCursor(14);
        SetValue(double(along) / std::max(1, Along(width, height)));
    }
}

void Slider::MouseDrag(int mouseX, int mouseY) {
    if (!dragging) return;
    int way = Along(width, height) - ThumbLength();
    double newValue = way > 0 ? std::clamp(double(Along(mouseX, mouseY) - dragOffset) / way, 0.0, 1.0) : 0;
    if (newValue == value) return;
    value = newValue;
    if (listener) listener->SliderValueChanged(id, value);
    MarkDirtyWithBelow();
}

void Slider::MouseUp(int mouseX, int mouseY) {
    dragging = false;
    if (listener) listener->SliderValueChanged(id, value);
    if (isOver) MouseMove(mouseX, mouseY);
    else SetAppCursor(0);
}

void Slider::MouseMove(int mouseX, int mouseY) { SetAppCursor(IsOnThumb(Along(mouseX, mouseY)) ? 1 : 13); }

void Slider::MouseLeave() {
    if (!dragging) SetAppCursor(0);
}

}
