#pragma once
#include <cmath>

namespace cards {

// A card that is being turned over: it narrows to nothing, and widens with its other side.
struct CardTurnRoll {
    static constexpr float cSeconds = 0.5f;

    bool IsOver() const { return elapsed >= cSeconds; }
    bool ShowsFace() const { return elapsed > cSeconds / 2 ? toFace : !toFace; }
    float GetScaleX() const { return std::abs(1 - 2 * elapsed / cSeconds); }

    bool toFace = true;
    float elapsed = 0;
};

}
