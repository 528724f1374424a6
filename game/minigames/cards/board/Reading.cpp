#include "game/minigames/cards/board/Reading.h"

#include <algorithm>

#include "framework/app/basics/Helpers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/ispy/SceneReaders.h"
#include "game/minigames/cards/engine/TableReaders.h"
#include "game/shell/BaseApp.h"

namespace cards {

Reading::Reading(BaseApp& app, const XmlNode& results)
    : app(app),
      format(results.GetString("format")),
      textRect(ispy::ReadSceneRect(results, "rect")),
      headerStyle(ReadStyle(results.GetChild("Header"), "font")),
      textStyle(ReadStyle(results.GetChild("Text"), "font")),
      smallStyle(ReadStyle(results.GetChild("Text"), "smallfont")),
      headerGap(ReadCoordinate(results.GetChild("Header"), "interval")) {
    for (XmlNode slot = results.GetChild("Cards"); slot.IsValid(); slot.Next()) {
        const int cardId = slot.HasAttribute("card_id") ? slot.GetInt("card_id") : int(cardSlots.size());
        cardSlots.push_back({ReadPair(slot, "pos"), ispy::ReadAngle(slot, "angle"), cardId});
        const std::string header = slot.GetString("header");
        textBlocks.push_back({header.empty() ? "" : app.ExpandLevelPlaceholders(header), "", slot.GetInt("desc_id")});
    }
}

Reading::Style Reading::ReadStyle(const XmlNode& element, const std::string& fontAttribute) const {
    return {app.LoadCachedFont(element.GetString(fontAttribute)), ReadColorAttribute(element, "color"),
            element.GetInt("align")};
}

void Reading::SetCards(const CardList& found) {
    ReleaseCards();
    for (TextBlock& block : textBlocks) block.body.clear();
    const int count = int(std::min(found.size(), cardSlots.size()));
    for (int i = 0; i < count; ++i) {
        TextBlock& block = textBlocks[i];
        block.body = app.ExpandLevelPlaceholders(FillIn(format, {found[i]->suit, found[i]->value, block.descId}));
        const CardSlot& slot = cardSlots[i];
        if (slot.cardId < 0 || slot.cardId >= count) continue;
        Card& copy = *shownCards.emplace_back(new Card(*found[slot.cardId]));
        copy.SetCenter(slot.center.x, slot.center.y);
        copy.SetAngle(slot.angle);
    }
    LayOut();
}

std::string Reading::FillIn(const std::string& format, const std::array<int, 3>& numbers) {
    constexpr size_t longestField = 4;
    std::string text;
    auto number = numbers.begin();
    for (size_t i = 0; i < format.size(); ++i) {
        const size_t last = format[i] == '%' ? format.find_first_not_of("0123456789", i + 1) : std::string::npos;
        const bool isField = last != std::string::npos && last - i < longestField &&
                             std::string_view("diu").find(format[last]) != std::string_view::npos;
        if (isField && number != numbers.end()) {
            text += StrFormat((format.substr(i, last - i) + "d").c_str(), *number++);
            i = last;
        } else {
            text += format[i];
            if (format.compare(i, 2, "%%") == 0) ++i;
        }
    }
    return text;
}

// Space is kept for the gaps between four blocks, however many there are.
void Reading::LayOut() {
    constexpr int gaps = 3;
    useSmallFont = false;
    useSmallFont = textRect.height < MeasureBlocks() + gaps * headerGap;
    const int spare = textRect.height - MeasureBlocks();
    const int gap = spare >= gaps * headerGap ? headerGap : std::max(spare / gaps, 0);
    int y = textRect.y;
    for (TextBlock& block : textBlocks) {
        block.y = y;
        y += block.height + gap;
    }
}

int Reading::MeasureBlocks() {
    const RenderTarget ruler = RenderTarget::Create(1, 1);
    auto measure = [&](const std::string& text, const Style& style) {
        ruler.context->SetFont(style.font.Get());
        return ruler.context->GetWordWrappedHeight(textRect.width, text);
    };
    int total = 0;
    for (TextBlock& block : textBlocks) {
        block.headerHeight = measure(block.header, headerStyle);
        block.height = block.headerHeight + measure(block.body, GetBodyStyle());
        total += block.height;
    }
    return total;
}

void Reading::Draw(Lumo::Graphics& graphics) const {
    for (const auto& card : shownCards) card->Draw(graphics);
    for (const TextBlock& block : textBlocks) {
        Write(graphics, block.header, headerStyle, block.y);
        Write(graphics, block.body, GetBodyStyle(), block.y + block.headerHeight);
    }
}

void Reading::Write(Lumo::Graphics& graphics, const std::string& text, const Style& style, int y) const {
    graphics.SetFont(style.font.Get());
    graphics.SetColor(style.color);
    graphics.WriteWordWrapped({textRect.x, y, textRect.width, textRect.height}, text, -1, style.align);
}

}
