#pragma once
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/display/Graphics.h"

// Pictures that appear in the sphere: a single one fades in and out, several fade into one another.
class SphereShow {
public:
    SphereShow(float showTime, float holdTime, int repeats)
        : showTime(showTime), holdTime(holdTime), repeats(repeats) {}

    void Add(const Lumo::Ref<Lumo::Image>& image, const Rect& frame);  // and begins with the first again

    void Update(float seconds);
    bool IsDone() const { return state == State::Done; }
    void Draw(Lumo::Graphics& tinted, Point corner) const;

private:
    enum class State { Fading, Holding, Done };
    struct SphereImage {
        Rect place;
        Lumo::Ref<Lumo::Image> image;
    };
    static constexpr int cNone = -1;

    void EndFade();
    void EndHold();
    void DrawImage(Lumo::Graphics& tinted, Point corner, int index, int alpha) const;

    float showTime, holdTime;
    int repeats;
    std::vector<SphereImage> images;
    State state = State::Done;
    float timer = 0;
    int current = cNone, previous = cNone;
};
