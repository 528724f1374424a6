#include "game/graphic/nodes/ScaledWhenNeededImageGraphic.h"

#include "game/graphic/pictures/Colorized.h"

namespace graphic {

void ScaledWhenNeededImageGraphic::Draw(Lumo::Graphics& graphics) {
    if (!image) return;
    Colorized colorized(graphics, color);
    if (IsScaled()) {
        Transform2D transform;
        transform.Scale(scaleX, scaleY);
        FloatPoint place = GetPosition();
        graphics.DrawImageTransformF(image.Get(), transform, place.x - 0.5f, place.y - 0.5f);
    } else {
        FloatPoint corner = GetTopLeft();
        graphics.DrawImageF(image.Get(), corner.x, corner.y);
    }
}

}

Lumo::Ref<graphic::ScaledWhenNeededImageGraphic> CreateImageGraphic(const std::string& path) {
    return new graphic::ScaledWhenNeededImageGraphic(path);
}
