#pragma once
#include <optional>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/images/DDImage.h"
#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/graphic/pictures/RenderTarget.h"

// What is in the flask: a picture with bubbles in it, cut off at a sparkling surface.
class Liquid {
public:
    explicit Liquid(const XmlNode& flask);

    void Update(float seconds, float share);  // how full it should be, from 0 to 1; it gets there slowly
    void Draw(Lumo::Graphics& graphics);
    float GetShownShare() const { return shown.value_or(0); }
    Rect GetRect() const;  // within the flask

private:
    void Compose();

    Lumo::Ref<Lumo::DDImage> full;  // may be null
    Point place;
    int emptyRow, fullRow;
    float snapThreshold, speed;
    std::unique_ptr<ParticlesWrapper> bubbles, surface;
    RenderTarget picture, surfacePicture;
    std::optional<float> shown;
};
