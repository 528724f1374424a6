#pragma once
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/display/Graphics.h"

// Stretches a picture with an opening in its middle, so that the opening covers a rectangle.
class SelectionMaskDrawer {
public:
    SelectionMaskDrawer(const std::string& path, int openingWidth, int openingHeight);
    virtual ~SelectionMaskDrawer() = default;

    virtual void Draw(Lumo::Graphics& graphics, const Rect& target) const;
    Rect GetCovered(const Rect& target) const;  // where the whole picture lies then

    Lumo::Ref<Lumo::Image> image;  // null when it cannot be loaded

private:
    float scaleX = 1, scaleY = 1;
};
