#pragma once
#include <string>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/display/images/Image.h"

namespace ispy {

class Object;

// What makes an object an item that the player can carry.
struct InventoryRecord {
    struct Piece {
        Lumo::Ref<Lumo::Image> image;
        Point position;
        std::string objectName;
        bool present = false;
        Object* object = nullptr;  // once the level has started its objects
    };

    Lumo::Ref<Lumo::Image> image, lockedImage, cursorImage;  // each may be null
    std::vector<Piece> parts;
    std::vector<std::string> tasks;  // it is kept while one of them is pending
    std::string tooltip;
    bool present = false;
    bool show = false;
    bool noRemove = false;
    bool allPartsPresent = false;
    bool singleSlot = false;
};

}
