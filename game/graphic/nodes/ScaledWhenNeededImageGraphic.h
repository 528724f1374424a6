#pragma once
#include "game/graphic/nodes/ImageGraphic.h"

namespace graphic {

// Shows its picture scaled but never turned, and through the cheap blit while the scale is 1.
class ScaledWhenNeededImageGraphic : public ImageGraphic {
public:
    using ImageGraphic::ImageGraphic;
    void Draw(Lumo::Graphics& graphics) override;
};

}

Lumo::Ref<graphic::ScaledWhenNeededImageGraphic> CreateImageGraphic(const std::string& path);
