#include "game/graphic/nodes/SharedImageGraphic.h"

#include "framework/app/LumoAppBase.h"
#include "game/graphic/pictures/Colorized.h"
#include "game/graphic/pictures/DrawImageAt.h"

namespace graphic {

void SharedImageGraphic::Draw(Lumo::Graphics& graphics) {
    Colorized colorized(graphics, color);
    DrawImage(graphics, image.Get(), color);
}

void SharedImageGraphic::DrawImage(Lumo::Graphics& graphics, Lumo::Image* picture, const Color& tint) {
    if (!picture) return;
    graphics.SetColor(tint);
    if (!IsTransformed()) return DrawImageAt(graphics, picture, GetTopLeft());
    Transform2D transform = GetTransform();
    if (gLumoAppBase && gLumoAppBase->Is3DAccelerated()) graphics.DrawImageTransformF(picture, transform, -0.5f, -0.5f);
    else graphics.DrawImageTransform(picture, transform);
}

}
