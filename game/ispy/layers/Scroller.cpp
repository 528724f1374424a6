#include "game/ispy/layers/Scroller.h"

#include "framework/app/LumoAppBase.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/graphic/pictures/DrawImageAt.h"
#include "game/ispy/SceneReaders.h"

namespace ispy {

Scroller::Scroller(const XmlNode& node, FloatPoint offset) : image(LoadAppImageDefault(node.GetString("path"))) {
    if (!image) return;
    across.Load(node, "x");
    down.Load(node, "y");
    across.position = ReadSceneNumber(node, "pos_x");
    down.position = ReadSceneNumber(node, "pos_y");
    across.Place(offset.x, image->GetWidth());
    down.Place(offset.y, image->GetHeight());
}

void Scroller::Update(float seconds) {
    across.Update(seconds);
    down.Update(seconds);
}

void Scroller::Draw(Lumo::Graphics& graphics) const {
    if (!image) return;
    for (float y : down.GetPlaces(-graphics.mOffsetY, gLumoAppBase->height))
        for (float x : across.GetPlaces(-graphics.mOffsetX, gLumoAppBase->width))
            DrawImageAt(graphics, image.Get(), {x, y});
}

}
