#include "game/minigames/cards/tiles/ItemType.h"

#include "game/graphic/pictures/Colorized.h"
#include "game/ispy/Level.h"
#include "game/ispy/layers/Layer.h"

namespace majong {

ItemType::ItemType(const XmlNode& element, ispy::Level& scene, const Picture& usualShadow) {
    const auto take = [&](const char* attribute) { return TakePicture(element, attribute, scene); };
    face = {take("layer"), take("locked"), take("selected")};
    depth = {take("depth"), take("loc_depth"), take("sel_depth")};
    shadow = element.HasAttribute("shadow") ? take("shadow") : usualShadow;
}

ItemType::Picture ItemType::TakePicture(const XmlNode& element, const char* attribute, ispy::Level& scene) {
    ispy::Layer* layer = *element.GetString(attribute) ? scene.RequireLayer(element, attribute) : nullptr;
    if (!layer || !layer->GetImage()) return nullptr;
    layer->visible = false;
    return layer->GetImage();
}

int ItemType::LeftEdgeOf(const Picture& picture, const Item& item) const {
    return item.rect.x + (face.plain ? face.plain->GetWidth() : item.rect.width) - picture->GetWidth();
}

void ItemType::DrawShadow(Lumo::Graphics& graphics, const Item& item) const {
    if (shadow) graphics.DrawImage(shadow.Get(), LeftEdgeOf(shadow, item), item.rect.y);
}

void ItemType::DrawItemDepth(Lumo::Graphics& graphics, const Item& item, bool selected) const {
    Draw(graphics, depth, item, selected);
}

void ItemType::DrawItemFace(Lumo::Graphics& graphics, const Item& item, bool selected) const {
    Draw(graphics, face, item, selected);
}

void ItemType::Draw(Lumo::Graphics& graphics, const Looks& looks, const Item& item, bool selected) const {
    if (!looks.plain) return;
    const auto draw = [&](const Picture& picture) {
        graphics.DrawImage(picture.Get(), LeftEdgeOf(looks.plain, item), item.rect.y);
    };
    if (item.locked) {
        if (looks.locked) return draw(looks.locked);
        const graphic::Colorized greyed(graphics, {150, 150, 150, 255});
        return draw(looks.plain);
    }
    if (selected && looks.selected) return draw(looks.selected);
    draw(looks.plain);
    if (!selected) return;
    graphics.SetDrawMode(Lumo::DrawAdditive);
    draw(looks.plain);
    graphics.SetDrawMode(Lumo::DrawNormal);
}

}
