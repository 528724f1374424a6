#include "game/search/variants/K7InterfaceSpot.h"

#include "framework/app/xml/XmlFile.h"
#include "game/boards/BaseBoard.h"
#include "game/graphic/pictures/ImagePixels.h"
#include "game/shell/BaseApp.h"

void K7InterfaceSpot::LoadFindEffect(XmlFile& meta) {
    K7IspyInterface::LoadFindEffect(meta);
    spot.Load(meta.GetChild("Spotlight"), "path");
}

void K7InterfaceSpot::DrawScene(Lumo::Graphics& graphics) {
    K7IspyInterface::DrawScene(graphics);
    if (!spot.image) return;
    const Rect lit = board.CanUseHint() ? spot.GetRectAt(GetPointer()) : Rect();
    graphics.SetColorizeImages(false);
    if (!lit.IsEmpty()) graphics.DrawImage(spot.image.Get(), lit.x, lit.y);
    graphics.SetColor(GetImagePixel(spot.image.Get(), 0, 0));
    for (const Rect& dark : GetRectsAround(lit, {0, 0, app.width, app.height})) graphics.FillRect(dark);
}
