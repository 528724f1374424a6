#pragma once
#include <memory>

#include "framework/app/basics/Ref.h"
#include "framework/display/Graphics.h"
#include "framework/display/images/MemoryImage.h"

// A picture to draw into, and the context that draws there.
struct RenderTarget {
    static constexpr int cLargest = 4096;               // no scene asks for more, unless a number in its file is wrong
    static RenderTarget Create(int width, int height);  // at least 1 x 1, all transparent

    Lumo::Ref<Lumo::MemoryImage> image;
    std::unique_ptr<Lumo::Graphics> context;
};
