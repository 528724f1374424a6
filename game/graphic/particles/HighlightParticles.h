#pragma once
#include "game/graphic/particles/ParticlesWrapper.h"

// Frames a place on the screen with particles, more of them around a longer edge.
struct HighlightParticles {
    void Load(const XmlNode& node);  // stopped until SetRect
    void SetRect(const Rect& rect);  // a place partly off the screen is moved onto it

    std::unique_ptr<ParticlesWrapper> particles;
    float multiply = 0;  // particles for each pixel of the edge
};
