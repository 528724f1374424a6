#include "game/frame/buttons/AnimatedButton.h"

#include <algorithm>
#include <cmath>

#include "game/graphic/Numbers.h"

void AnimatedButton::Load(const XmlNode& element) {
    if (element.HasAttribute("id")) id = element.GetInt("id");
    fps = std::max(element.GetFloat("fps"), 0.0f);
    loop = element.GetChild("Normal").GetBool("always");
    LoadLook(element);

    int columns = 1, rows = 1;
    for (const auto& picture : {normalImage, overImage, downImage, disabledImage}) {
        if (!picture) continue;
        columns = std::max(columns, picture->mCelCols);
        rows = std::max(rows, picture->mCelRows);
    }
    frameCount = element.GetInt("frames") > 0 ? element.GetInt("frames") : columns * rows;
}

void AnimatedButton::UpdatePartial(float steps) {
    FrameButton::UpdatePartial(steps);
    if (strip || hovering) Animate(steps * 0.01f);
}

void AnimatedButton::Animate(float seconds) {
    time += seconds;
    frame = TruncateToInt(time * fps);
    const bool repeats = loop || hovering;
    const bool hasEnded = fps > 0 ? frame >= frameCount : !repeats;  // a still one would never reach its end
    if (!hasEnded) return;
    frame = 0;
    time = repeats ? std::fmod(time, float(frameCount) / fps) : 0;
    if (!repeats) strip = nullptr;
}

void AnimatedButton::DrawFace(Lumo::Graphics& tinted) {
    if (strip) tinted.DrawImageCel(strip, 0, 0, std::min(frame, strip->mCelCols * strip->mCelRows - 1));
    else FrameButton::DrawFace(tinted);
}

void AnimatedButton::DrawHeldFace(Lumo::Graphics& tinted) {
    if (strip || !downImage) AnimatedButton::DrawFace(tinted);
    else tinted.DrawImageCel(downImage.Get(), 0, 0, 0);
}

void AnimatedButton::MouseEnter() {
    hovering = true;
    strip = overImage.Get();
    FrameButton::MouseEnter();
}

void AnimatedButton::MouseLeave() {
    hovering = false;
    FrameButton::MouseLeave();
}

void AnimatedButton::MouseDown(int mouseX, int mouseY, int button, int clickCount) {
    strip = downImage.Get();
    FrameButton::MouseDown(mouseX, mouseY, button, clickCount);
}

void AnimatedButton::PlayPressedOnce() {
    strip = downImage.Get();
    time = 0;
    frame = 0;
    hovering = false;
}
