#pragma once
#include "game/graphic/nodes/SharedImageGraphic.h"
#include "game/graphic/pictures/AppImage.h"

namespace graphic {

// Shows a picture of its own, loaded from a file.
class ImageGraphic : public SharedImageGraphic {
public:
    explicit ImageGraphic(const std::string& path) : SharedImageGraphic(LoadAppImageDefault(path)) {}
};

}

inline Lumo::Ref<graphic::ImageGraphic> MakeImageGraphic(const std::string& path) {
    return new graphic::ImageGraphic(path);
}
