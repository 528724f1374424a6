#include "game/frame/sphere/SphereShow.h"

#include "game/graphic/Numbers.h"

void SphereShow::Add(const Lumo::Ref<Lumo::Image>& image, const Rect& frame) {
    images.push_back({FitRectInto(image->GetWidth(), image->GetHeight(), frame), image});
    state = State::Fading;
    timer = 0;
    current = 0;
}

void SphereShow::Update(float seconds) {
    timer += seconds;
    if (state == State::Fading && showTime < timer) EndFade();
    else if (state == State::Holding && holdTime < timer) EndHold();
}

void SphereShow::EndFade() {
    timer = 0;
    if (images.size() > 1) {
        state = repeats < 1 ? State::Done : State::Holding;
    } else if (current != cNone) {
        state = State::Holding;
    } else {
        previous = cNone;
        current = 0;
        if (repeats <= 1) state = State::Done;
        else --repeats;
    }
}

void SphereShow::EndHold() {
    timer = 0;
    state = State::Fading;
    previous = current;
    if (images.size() == 1) current = cNone;
    else if (++current == int(images.size())) current = --repeats > 0 ? 0 : cNone;
}

void SphereShow::Draw(Lumo::Graphics& tinted, Point corner) const {
    const int alpha = state == State::Holding ? 255 : int(FloatRange{0, showTime}.Progress(timer) * 255);
    DrawImage(tinted, corner, previous, 255 - alpha);
    DrawImage(tinted, corner, current, alpha);
}

void SphereShow::DrawImage(Lumo::Graphics& tinted, Point corner, int index, int alpha) const {
    if (index == cNone || alpha == 0) return;
    const auto& [place, image] = images[index];
    tinted.SetColor({255, 255, 255, alpha});
    tinted.DrawImageStretched(image.Get(), corner.x + place.x, corner.y + place.y, place.width, place.height);
}
