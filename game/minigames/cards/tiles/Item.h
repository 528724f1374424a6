#pragma once
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"

namespace majong {

// One tile. It covers two by two cells of its layer.
struct Item {
    static constexpr int cNoKind = -1;  // it gets a random one when it is dealt

    bool HasKind() const { return kind != cNoKind; }
    Point GetCenter() const { return {rect.x + rect.width / 2, rect.y + rect.height / 2}; }

    int kind = cNoKind;       // tiles of one kind make a pair
    int column = 0, row = 0;  // of its top left cell
    Rect rect;                // on the screen
    bool locked = false;
    bool animating = false;  // an ItemAnim stands in for it
};

}
