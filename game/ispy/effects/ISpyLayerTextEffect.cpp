#include "game/ispy/effects/ISpyLayerTextEffect.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/SceneServices.h"
#include "game/ispy/layers/Layer.h"

namespace ispy {

ISpyLayerTextEffect::ISpyLayerTextEffect(const XmlNode& node)
    : textGraphic(
          new graphic::ScaledMultilineImageText(SceneServices::Current()->LoadCachedFont(node.GetString("font")))),
      withLayer(node.GetBool("with_layer")) {
    constexpr const char* colorNames[] = {"color", "color_o", "color_p", "color_d"};
    for (size_t i = 0; i < colors.size(); ++i)
        colors[i] = ReadColorAttribute(node, node.HasAttribute(colorNames[i]) ? colorNames[i] : "color");

    constexpr std::pair<const char*, Placement> placements[] = {
        {"offset", Placement::Centred}, {"abs_pos", Placement::Absolute}, {"pos", Placement::FromCorner}};
    for (const auto& [attribute, kind] : placements) {
        if (!node.HasAttribute(attribute)) continue;
        const Point point = ParseIntPair(node.GetString(attribute));
        offset = {float(LimitPlace(point.x)), float(LimitPlace(point.y))};
        placement = kind;
    }

    textGraphic->colorizeAtDraw = true;
    textGraphic->SetAngle(ReadAngle(node, "angle"));
    textGraphic->justification = node.GetInt("align");
    if (node.GetInt("width") > 0) textGraphic->maxWidth = ReadCoordinate(node, "width");
    if (*node.GetString("text")) SetText(SceneServices::Current()->ExpandLevelPlaceholders(node.GetString("text")));
}

void ISpyLayerTextEffect::SetLayer(Layer* layer, State newState) {
    if (layer == GetLayer()) return;
    SitOn(layer);
    state = newState;
}

void ISpyLayerTextEffect::PlaceOnLayer(const Layer* layer) {
    layerRect.reset();
    if (!layer) return;
    placedLayer = layer->GetWeak();
    layerRect = FindRectOn(*layer);
}

// Unscaled. For a centred text it lies about the middle of the picture, which scaling about an anchor moves.
Rect ISpyLayerTextEffect::FindRectOn(const Layer& layer) const {
    Rect rect = layer.GetRect();
    if (placement != Placement::Centred) return rect;
    const graphic::Graphic& picture = *layer.graphic;
    const FloatPoint middle = picture.GetPosition();
    rect.x =
        TruncateToInt(middle.x + picture.pivot.x * (picture.scaleX / picture.swell - 1) - float(rect.width) * 0.5f);
    rect.y =
        TruncateToInt(middle.y + picture.pivot.y * (picture.scaleY / picture.swell - 1) - float(rect.height) * 0.5f);
    return rect;
}

void ISpyLayerTextEffect::Draw(Lumo::Graphics& graphics) {
    const Layer* layer = placedLayer.expired() ? GetLayer() : placedLayer.lock().get();
    if (layer && (withLayer || !layerRect)) layerRect = FindRectOn(*layer);
    const Rect rect = placement == Placement::Absolute ? Rect() : layerRect.value_or(Rect());
    const FloatPoint corner(float(rect.x) + offset.x, float(rect.y) + offset.y);
    if (placement == Placement::Centred)
        textGraphic->SetCenter(corner.x + float(rect.width / 2), corner.y + float(rect.height / 2));
    else textGraphic->SetTopLeft(corner.x, corner.y);
    textGraphic->SetColor(colors[state]);
    textGraphic->SetAlpha(colors[state].alpha * GetLayer()->graphic->color.alpha / 255);
    textGraphic->Draw(graphics);
}

}
