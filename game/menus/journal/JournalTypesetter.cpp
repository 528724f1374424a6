#include "game/menus/journal/JournalTypesetter.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/graphic/text/ScaledMultilineImageTextFixedWidth.h"
#include "game/ispy/SceneReaders.h"
#include "game/shell/BaseApp.h"

namespace {

enum class BlockAlignment { Left = -1, Centred = 0, Right = 1 };

BlockAlignment ReadBlockAlignment(const XmlNode& block) {
    const int align = block.GetInt("align");
    return align == 0 || align == 1 ? BlockAlignment(align) : BlockAlignment::Left;
}

int ShiftWithin(float room, BlockAlignment alignment) {
    if (alignment == BlockAlignment::Left) return 0;
    return TruncateToInt(alignment == BlockAlignment::Centred ? room / 2 : room);
}

Lumo::Ref<graphic::Graphic> CreatePageText(const std::string& text, const Lumo::Ref<Lumo::Font>& font,
                                           const Color& color, int width, BlockAlignment alignment) {
    auto node = Lumo::MakeRef<graphic::ScaledMultilineImageTextFixedWidth>(font);
    node->maxWidth = std::clamp(width, 0, cCoordinateLimit);
    node->justification = int(alignment);
    node->SetColor(color);
    node->SetText(text);
    return node;
}

}

std::vector<JournalSpread> JournalTypesetter::Set(BaseApp& app, const XmlNode& layout, XmlFile& text) {
    if (!text.IsLoaded()) return {};
    JournalTypesetter setter(app, layout, text.GetChild("Default"));
    setter.NewPage();
    for (XmlNode block = text.GetChild("Block"); block.IsValid(); block.Next()) setter.LoadBlock(block);
    if (layout.HasChild("Numbers")) setter.CreatePageNumbers(layout.GetChild("Numbers"), layout.GetString("font"));
    return std::move(setter.spreads);
}

JournalTypesetter::JournalTypesetter(BaseApp& app, const XmlNode& layout, const XmlNode& defaults)
    : app(app),
      defaults(defaults),
      leftPage(ispy::ReadScenePair(layout, "left_page")),
      rightPage(ispy::ReadScenePair(layout, "right_page")),
      pageWidth(ReadCoordinate(layout, "width")),
      pageHeight(ReadCoordinate(layout, "height")) {}

void JournalTypesetter::NewPage() {
    onLeft = !onLeft;
    if (onLeft) spreads.emplace_back();
    cursor = 0;
}

void JournalTypesetter::LoadBlock(const XmlNode& block) {
    const Lumo::Ref<graphic::Graphic> node = CreateNode(block);
    if (!node) return TellProblem(block, "the block has neither a picture nor a text");
    if (block.HasAttribute("scale")) node->SetScale(ispy::ReadScale(block));
    if (block.HasAttribute("alpha")) node->SetAlpha(std::clamp(block.GetInt("alpha"), 0, 255));
    node->SetAngle(ispy::ReadAngle(block, "angle"));

    if (block.GetBool("page_break")) NewPage();
    const Point offset = ispy::ReadScenePair(block, "offset");
    const float top =
        block.HasAttribute("abs") ? 0 : Flow(block, float(offset.y) + float(node->GetHeight()) * node->scaleY);
    const int shift = ShiftWithin(float(pageWidth) - float(node->GetWidth()) * node->scaleX, ReadBlockAlignment(block));
    const Point page = onLeft ? leftPage : rightPage;
    node->SetTopLeft(float(page.x + offset.x + shift), float(page.y + offset.y) + top);
    spreads.back().Add({node, block.GetFloat("level"), block.GetInt("abs"), node->color.alpha});
}

Lumo::Ref<graphic::Graphic> JournalTypesetter::CreateNode(const XmlNode& block) const {
    if (block.HasAttribute("image")) return MakeImageGraphic(block.GetString("image"));
    if (!block.HasAttribute("text")) return nullptr;
    const char* font = (*block.GetString("font") ? block : defaults).GetString("font");
    const Color color = ReadColorAttribute(block.HasAttribute("color") ? block : defaults, "color");
    const int width = block.HasAttribute("width") ? ReadCoordinate(block, "width") : pageWidth;
    return CreatePageText(block.GetString("text"), app.GetCachedFont(font), color, width, ReadBlockAlignment(block));
}

// Reserves room for a block, on the next page if need be, and returns how far down that room begins.
float JournalTypesetter::Flow(const XmlNode& block, float height) {
    if (TruncateToInt(float(cursor) + height) > pageHeight + ReadCoordinate(block, "gap")) NewPage();
    const int interval = ReadCoordinate(block.HasAttribute("interval") ? block : defaults, "interval");
    return float(std::exchange(cursor, ispy::LimitPlace(cursor + TruncateToInt(height) + interval)));
}

void JournalTypesetter::CreatePageNumbers(const XmlNode& numbers, const std::string& font) {
    const Color color = ReadColorAttribute(numbers, "color");
    int page = 0;
    for (JournalSpread& spread : spreads) {
        for (const char* side : {"left", "right"}) {
            const Rect box = ispy::ReadSceneRect(numbers, side);
            const auto& node = spread.numbers.emplace_back(CreatePageText(
                std::to_string(++page), app.GetCachedFont(font), color, box.width, BlockAlignment::Centred));
            node->SetTopLeft(float(box.x), float(box.y + (box.height - node->GetHeight()) / 2));
        }
    }
}
