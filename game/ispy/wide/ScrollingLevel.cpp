#include "game/ispy/wide/ScrollingLevel.h"

#include "framework/app/LumoAppBase.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"

namespace ispy {

ScrollingLevel::ScrollingLevel() : viewWidth(gLumoAppBase->width), viewHeight(gLumoAppBase->height) {}

void ScrollingLevel::LoadLayout(XmlFile& file, XmlFile&) {
    const XmlNode info = file.GetChild("ScrollInfo");
    scrollX = ReadCoordinate(info.GetChild("Offset"), "x");
    scrollY = ReadCoordinate(info.GetChild("Offset"), "y");
    if (!info.HasChild("Dimension")) return;
    viewWidth = ReadCoordinate(info.GetChild("Dimension"), "x");
    viewHeight = ReadCoordinate(info.GetChild("Dimension"), "y");
}

void ScrollingLevel::Draw(Lumo::Graphics& graphics) {
    Lumo::Graphics view(graphics);
    view.Translate(-scrollX, -scrollY);
    Level::Draw(view);
}

Layer* ScrollingLevel::LayerInRect(const Rect& rect) const {
    return Level::LayerInRect({rect.x + scrollX, rect.y + scrollY, rect.width, rect.height});
}

}
