#pragma once
#include "framework/display/Graphics.h"

namespace graphic {

// While it lives, pictures are tinted with a colour and as opaque as its alpha says.
class Colorized {
public:
    Colorized(Lumo::Graphics& graphics, const Color& color) : graphics(graphics) {
        graphics.SetColorizeImages(true);
        graphics.SetColor(color);
    }
    Colorized(const Colorized&) = delete;
    Colorized& operator=(const Colorized&) = delete;
    ~Colorized() { graphics.SetColorizeImages(false); }

private:
    Lumo::Graphics& graphics;
};

}
