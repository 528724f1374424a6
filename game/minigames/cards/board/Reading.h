#pragma once
#include <array>
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/Font.h"
#include "game/minigames/cards/engine/Card.h"

class BaseApp;

namespace cards {

// The cards that were found, each in its slot, and what they mean: a header and a text for each.
class Reading {
public:
    struct TextBlock {
        std::string header, body;
        int descId = 0;
        int y = 0, headerHeight = 0, height = 0;
    };

    Reading(BaseApp& app, const XmlNode& results);

    void SetCards(const CardList& found);  // it shows copies, which outlive their board
    void ReleaseCards() { shownCards.clear(); }
    void Draw(Lumo::Graphics& graphics) const;

    // The first three fields like "%d" or "%02i" take the numbers, and "%%" is a percent sign. All else stays.
    static std::string FillIn(const std::string& format, const std::array<int, 3>& numbers);

    std::vector<Lumo::Ref<Card>> shownCards;
    std::vector<TextBlock> textBlocks;  // the first describes the first card that was found
    bool useSmallFont = false;

private:
    struct CardSlot {
        FloatPoint center;
        float angle;
        int cardId;  // which of the found cards
    };
    struct Style {
        Lumo::Ref<Lumo::Font> font;
        Color color;
        int align;
    };

    Style ReadStyle(const XmlNode& element, const std::string& fontAttribute) const;
    const Style& GetBodyStyle() const { return useSmallFont ? smallStyle : textStyle; }
    void LayOut();
    int MeasureBlocks();
    void Write(Lumo::Graphics& graphics, const std::string& text, const Style& style, int y) const;

    BaseApp& app;
    std::string format;
    Rect textRect;
    Style headerStyle, textStyle, smallStyle;
    int headerGap;
    std::vector<CardSlot> cardSlots;
};

}
