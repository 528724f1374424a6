#pragma once
#include "framework/app/Ref.h"
#include "framework/display/Image.h"

// One picture of an animation, and where it is drawn.
struct Frame {
    Lumo::Ref<Lumo::Image> image;
    int x = 0;
    int y = 0;
};
