#pragma once
#include "game/graphic/text/ScaledMultilineImageText.h"

namespace graphic {

// Text in lines that always fills the width it was given.
class ScaledMultilineImageTextFixedWidth : public ScaledMultilineImageText {
public:
    using ScaledMultilineImageText::ScaledMultilineImageText;

    void Measure() override {
        width = maxWidth;
        height = GetTextHeight(nullptr);
        if (width > 0) {
            wrapRect.width = width;
            wrapRect.height = height;
        }
        SetTopLeft(topLeft.x, topLeft.y);
    }
};

}
