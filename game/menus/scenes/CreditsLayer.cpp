#include "game/menus/scenes/CreditsLayer.h"

#include "game/graphic/XmlReaders.h"
#include "game/shell/BaseApp.h"

CreditsLayer::CreditsLayer(BaseApp& app, const XmlNode& element)
    : screenHeight(float(app.height)), speed(ReadFloatCoordinate(element, "speed") * 10) {
    const Rect place = ReadXmlRect(element, "x", "y", "w", "h");
    totalHeight = column.LoadColumn(app, element, place) + float(place.height);
}

void CreditsLayer::Update(float seconds) {
    scroll += speed * seconds;
    column.Update(seconds);
}

void CreditsLayer::Draw(Lumo::Graphics& graphics) {
    for (const auto& item : column.items) {
        item->SetOffset(0, -scroll);
        const float middle = item->GetPosition().y;
        if (item->color.alpha > 0 && middle > 0 && middle < screenHeight) item->Draw(graphics);
    }
}
