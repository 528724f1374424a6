#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"
#include "framework/display/geometry/Point.h"

// A picture that sways about a point with a slightly uneven rhythm: a lamp, a flag, a sign on a chain.
class Shaker {
public:
    Shaker(const XmlNode& element, const Lumo::Ref<Lumo::Image>& image, float offsetX, float offsetY);

    void Advance(float seconds);
    void DrawRotated(Lumo::Graphics& graphics) const;

private:
    Lumo::Ref<Lumo::Image> image;
    Point pivot;          // on the screen
    Point fromPivot;      // to the picture's centre
    float amplitude;      // in half turns
    float randomness;     // how far the speed wanders, as a fraction of it
    float speed;          // radians of phase per second
    float deviation = 0;  // how far the speed is off at present
    float phase = 0;
};
