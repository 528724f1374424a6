#pragma once
#include <string>
#include <vector>

#include "game/graphic/nodes/Graphic.h"

namespace levelmap {

// One page of the book: a level and its two pictures.
struct LevelDesc {
    std::string name;
    std::string type{};
    std::vector<std::string> openedBy{};  // levels, any one of which will do
    Lumo::Ref<graphic::Graphic> smallPicture{}, bigPicture{};
};

using Spread = std::vector<LevelDesc>;  // the left page and the right one; either may be missing

}
