#pragma once
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/graphic/pictures/Colorized.h"

namespace graphic {

// Shows its picture as it is, whatever its scale and angle.
class NonScaledImageGraphic : public ImageGraphic {
public:
    using ImageGraphic::ImageGraphic;

    void Draw(Lumo::Graphics& graphics) override {
        if (!image) return;
        Colorized colorized(graphics, color);
        FloatPoint corner = GetTopLeft();
        graphics.DrawImageF(image.Get(), corner.x, corner.y);
    }
};

}
