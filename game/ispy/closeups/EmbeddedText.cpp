#include "game/ispy/closeups/EmbeddedText.h"

#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/SceneServices.h"

namespace ispy {

EmbeddedText::EmbeddedText(const std::string& id, Object* gate, Level& home, const XmlNode& node)
    : EmbeddedISpy(id, gate, home, node) {
    for (XmlNode text = node.GetChild("Text"); text.IsValid(); text.Next()) AddCaption(text);
}

void EmbeddedText::AddCaption(const XmlNode& node) {
    auto& text = *texts.emplace_back(
        new graphic::ScaledMultilineImageText(SceneServices::Current()->LoadCachedFont(node.GetString("font"))));
    const Layer* layer = node.HasAttribute("on_layer") ? RequireLayer(node, "on_layer") : nullptr;
    if (layer) text.maxWidth = layer->graphic->GetWidth();
    if (node.HasAttribute("width") && (layer || !node.HasAttribute("on_layer")))
        text.maxWidth = ReadCoordinate(node, "width");
    text.justification = node.GetInt("align");
    text.SetAngle(ReadAngle(node, "angle"));
    text.SetColor(ReadColorAttribute(node, "color"));
    text.SetText(SceneServices::Current()->GetText(node.GetString("text")));
    const FloatPoint corner =
        AddPoints(ReadScenePoint(node, "x", "y"), layer ? layer->graphic->GetTopLeft() : FloatPoint());
    text.SetTopLeft(corner.x, corner.y);
    if (node.HasAttribute("scale")) text.SetScale(ReadScale(node));
}

void EmbeddedText::DrawCloseUp(Lumo::Graphics& graphics) {
    EmbeddedISpy::DrawCloseUp(graphics);
    for (const auto& text : texts) text->Draw(graphics);
}

}
