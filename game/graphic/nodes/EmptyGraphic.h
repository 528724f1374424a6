#pragma once
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// A node without a picture, for what has a place but nothing to show.
class EmptyGraphic : public Graphic {};

}
