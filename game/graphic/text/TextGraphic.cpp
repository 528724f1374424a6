#include "game/graphic/text/TextGraphic.h"

namespace graphic {

namespace {

// The text as it is seen: "^^" is a caret, "^RRGGBB^" and "^oldclr^" are nothing.
std::string WithoutColorTags(const std::string& text) {
    constexpr size_t TagLength = 8;
    std::string seen;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '^') {
            seen += text[i];
        } else if (i + 1 < text.size() && text[i + 1] == '^') {
            seen += '^';
            ++i;
        } else {
            i += TagLength - 1;
        }
    }
    return seen;
}

}

void TextGraphic::MeasureLine() {
    width = font ? font->StringWidth(WithoutColorTags(text)) : 0;
    height = font ? font->GetHeight() : 0;
}

}
