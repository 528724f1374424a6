#include "game/menus/scenes/DescriptionList.h"

#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/graphic/text/ScaledMultilineImageTextFixedWidth.h"
#include "game/ispy/SceneReaders.h"
#include "game/shell/BaseApp.h"

template <class Text> static Lumo::Ref<graphic::Graphic> ReadDescription(BaseApp& app, const XmlNode& node, int width) {
    auto text = Lumo::MakeRef<Text>(app.LoadCachedFont(node.GetString("font")));
    if (width > 0) text->maxWidth = width;
    text->justification = node.GetInt("align");
    text->colorizeAtDraw = true;
    text->SetColor(ReadColorAttribute(node, "color"));
    text->SetText(app.ExpandLevelPlaceholders(node.GetString("text")));
    text->SetAngle(ispy::ReadAngle(node, "angle"));
    return text;
}

static FloatPoint ReadDescriptionPlace(const XmlNode& node) {
    const FloatPoint place = ParseFloatPair(node.GetString("pos"));
    return {ispy::LimitPlace(place.x), ispy::LimitPlace(place.y)};
}

void DescriptionList::Load(BaseApp& app, const XmlNode& parent) {
    using Text = graphic::ScaledMultilineImageText;
    for (XmlNode node = parent.GetChild("Description"); node.IsValid(); node.Next())
        Add(ReadDescription<Text>(app, node, ReadCoordinate(node, "width")), ReadDescriptionPlace(node));
}

// A text is as wide as the column, so that its lines are aligned within the column.
float DescriptionList::LoadColumn(BaseApp& app, const XmlNode& parent, Rect column) {
    using Text = graphic::ScaledMultilineImageTextFixedWidth;
    float bottom = float(column.y);
    for (XmlNode node = parent.GetChild("Description"); node.IsValid(); node.Next()) {
        const FloatPoint place = ReadDescriptionPlace(node);
        const FloatPoint corner(float(column.x) + place.x, bottom + place.y);
        if (*node.GetString("image")) Add(MakeImageGraphic(node.GetString("image")), corner);
        else Add(ReadDescription<Text>(app, node, column.width), corner);
        bottom = corner.y + float(items.back()->GetHeight());
    }
    return bottom;
}

void DescriptionList::Add(const Lumo::Ref<graphic::Graphic>& item, FloatPoint corner) {
    item->SetTopLeft(corner.x, corner.y);
    item->SetAlpha(0);
    items.push_back(item);
}

void DescriptionList::ShowNow() {
    for (const auto& item : items) item->SetAlpha(255);
}

void DescriptionList::FadeItems(bool in) {
    for (const auto& item : items)
        item->SetEffector(new graphic::AlphaEffector({0, 0.2f}, float(item->color.alpha), in ? 255 : 0));
}

void DescriptionList::Update(float seconds) {
    for (const auto& item : items) item->UpdateEffectors(seconds);
}

void DescriptionList::Draw(Lumo::Graphics& graphics) const {
    for (const auto& item : items)
        if (item->color.alpha > 0) item->Draw(graphics);
}
