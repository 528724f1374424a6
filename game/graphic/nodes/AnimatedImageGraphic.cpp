#include "game/graphic/nodes/AnimatedImageGraphic.h"

#include <algorithm>
#include <cmath>

#include "game/graphic/pictures/Colorized.h"
#include "game/graphic/pictures/DrawImageAt.h"

namespace graphic {

void AnimatedImageGraphic::AddFrame(const Lumo::Ref<Lumo::Image>& image) {
    if (image) frames.push_back(image);
}

void AnimatedImageGraphic::ReverseFrames() { std::reverse(frames.begin(), frames.end()); }

void AnimatedImageGraphic::Play() {
    stopped = false;
    time = 0;
    TimeChanged();
}

void AnimatedImageGraphic::SetFrame(int index) {
    if (index < 0 || index >= GetFrameCount() || !(fps > 0)) return;
    time = float(index) / fps;
    TimeChanged();
}

void AnimatedImageGraphic::Update(float seconds) {
    float length = GetLength();
    if (!stopped && fps > 0 && length > 0) {
        time += seconds;
        TimeChanged();
        if (time > length && once) stopped = true;
        else if (time > length) time = std::fmod(time, length);
    }
    UpdateEffectors(seconds);
}

int AnimatedImageGraphic::GetCurrentIndex() const {
    // A thousandth of a frame makes up for rounding; without it SetFrame would often show the previous frame.
    float index = time / GetFrameDuration() + 0.001f;
    int last = GetFrameCount() - 1;
    if (!(index >= 0)) return std::min(0, last);
    return index < float(last) ? int(index) : last;
}

Lumo::Image* AnimatedImageGraphic::GetCurrentImage() const {
    return frames.empty() ? nullptr : frames[GetCurrentIndex()].Get();
}

int AnimatedImageGraphic::GetWidth() const {
    Lumo::Image* image = GetCurrentImage();
    return image ? image->GetWidth() : 1;
}

int AnimatedImageGraphic::GetHeight() const {
    Lumo::Image* image = GetCurrentImage();
    return image ? image->GetHeight() : 1;
}

AnimatedImageGraphic::Blend AnimatedImageGraphic::GetBlendFrames() const {
    int last = GetFrameCount() - 1;
    float position = std::max(time / GetFrameDuration(), 0.0f);
    int current = position < float(last) ? int(position) : last;
    int next = current < last ? current + 1 : once ? last : 0;
    return {current > 0 ? current - 1 : last, current, next, std::min(position - float(current), 1.0f)};
}

void AnimatedImageGraphic::DrawFrame(Lumo::Graphics& graphics, int index, int alpha, float shift) const {
    Color tint = color;
    tint.alpha = alpha;
    graphics.SetColor(tint);
    if (IsTransformed()) {
        Transform2D transform = GetTransform();
        graphics.DrawImageTransformF(frames[index].Get(), transform, shift, shift);
    } else {
        DrawImageAt(graphics, frames[index].Get(), GetTopLeft());
    }
}

void AnimatedImageGraphic::Draw(Lumo::Graphics& graphics) {
    if (frames.empty()) return;
    Colorized colorized(graphics, color);
    if (blendMode != CrossFade && blendMode != Blend3)
        return DrawFrame(graphics, GetCurrentIndex(), color.alpha, -0.5f);

    const Blend blend = GetBlendFrames();
    const auto share = [this](float part) { return int(float(color.alpha) * part); };
    const int next = share(blend.fraction);
    int current = color.alpha;
    if (blendMode == Blend3) DrawFrame(graphics, blend.previous, share(1 - blend.fraction), 0);
    else if (color.alpha < 255) current = 255 * (color.alpha - next) / (255 - next);  // together as opaque as one frame
    DrawFrame(graphics, blend.current, current, 0);
    DrawFrame(graphics, blend.next, next, 0);
}

}
