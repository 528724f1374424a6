#pragma once
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"
#include "game/graphic/Numbers.h"

// One of the pictures that the sphere is made of. It may turn and flicker.
class WandLayer {
public:
    explicit WandLayer(const XmlNode& element);

    void Update(float seconds);
    void Draw(Lumo::Graphics& tinted, Point corner) const;
    void Rest();  // its alpha starts from the lowest again

    std::string tag;
    Lumo::Ref<Lumo::Image> image;
    float rotateSpeed;  // radians a second
    int alphaLow, alpha;
    bool held = false;  // from flickering

private:
    void StartFlicker();

    bool additive, flickers;
    float angle = 0;
    int alphaHigh = 0, alphaFrom = 0, alphaTo = 0;
    FloatRange flickerTimes;
    float flickerTime = 0, flickerDuration = 0;
};

float ReadRotateSpeed(const XmlNode& element);  // "rotate" is in degrees
float RandomWithin(const FloatRange& range);
