#pragma once
#include <memory>

#include "framework/app/basics/Ref.h"
#include "framework/display/Graphics.h"
#include "framework/display/images/MemoryImage.h"

// A picture to draw into, and the context that draws there.
struct RenderTarget {
    static RenderTarget Create(int width, int height);  // at least 1 x 1, all transparent

    Lumo::Ref<Lumo::MemoryImage> image;
    std::unique_ptr<Lumo::Graphics> context;
};
