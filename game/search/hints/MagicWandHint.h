#pragma once
#include "framework/display/geometry/Point.h"
#include "game/search/hints/BasicHint.h"

namespace ispy {

// Knows how near the cursor is to its target.
class MagicWandHint : public BasicHint {
public:
    using BasicHint::BasicHint;

    void MouseMove(int x, int y) override;

    Point mouse;
    bool overTarget = false;
    float distanceRatio = 10;  // 1 at 300 pixels
};

}
