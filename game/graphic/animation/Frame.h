#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/images/Image.h"

// One picture of an animation, and where it is drawn.
struct Frame {
    Lumo::Ref<Lumo::Image> image;
    int x = 0;
    int y = 0;
};
