#pragma once
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"

namespace ispy {

// How a picture drifts along x or y: through a range, at whose end it starts over, or repeated across the screen.
struct ScrollAxis {
    void Load(const XmlNode& node, const std::string& name);  // "x" or "y"
    void Place(float origin, int pictureSize);                // moves position and range by the origin
    void Update(float seconds);
    void MoveBy(float distance);  // with its range
    std::vector<float> GetPlaces(float screenStart, int screenSize) const;

    float position = 0, speed = 0, from = 0, to = 0;
    bool cycles = false;
    float period = 0;
};

}
