#pragma once
#include <optional>
#include <string>

#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"
#include "game/ispy/objects/ActionList.h"

namespace ispy {

// How an object is dragged, and where it belongs. Places are in the level's coordinates.
struct DragRecord {
    enum class Landing { Switch, Fly, Special };

    std::string condition;
    Rect dragArea;
    std::string highlightLayer;  // blinks during the drag
    std::string pickupSound, dropSound;

    std::string dropObject;
    Rect dropArea;
    std::optional<Point> target;  // the point of the picture that must hit, in place of the cursor
    bool byRect = false;

    Landing effect = Landing::Fly;
    Point destination;
    bool specifyX = false, specifyY = false;  // stays where it was dropped along this axis
    bool stayWhereDragged = false;
    std::string zOrder;
    ActionList dropActions;
    bool multi = false;
    bool dropped = false;
};

}
