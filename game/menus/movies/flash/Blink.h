#pragma once
#include <algorithm>

#include "game/graphic/Numbers.h"

// An opacity that rises once, falls once, and stays 0.
class Blink {
public:
    explicit Blink(float speed = 0) : step(std::max(TruncateToInt(speed * 2.55f), 1)) {}  // per cent in an update

    void Update() {
        if (rising && alpha == 255) rising = false;
        else alpha = std::clamp(alpha + (rising ? step : -step), 0, 255);
    }
    int GetAlpha() const { return alpha; }

private:
    int step;
    int alpha = 0;
    bool rising = true;
};
