#include "game/minigames/cards/fortunes/TextBox.h"

#include <algorithm>

#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"

TextBox::TextBox(BaseApp& app, const XmlNode& element)
    : TextBlock(InStyleOf(app, element, ReadXmlRect(element, "x", "y", "w", "h"), "")) {
    fader->SetColor(color);
}

void TextBox::Fade(float from, float to, float seconds) {
    fader->SetEffector(new graphic::AlphaEffector({0, seconds}, from, to));
    color = fader->color;
}

void TextBox::Update(float seconds) {
    fader->UpdateEffectors(seconds);
    color = fader->color;
}

void TextBox::DrawWithin(Lumo::Graphics& graphics, const Rect& area) const {
    if (!font) return;
    graphics.SetFont(font.Get());
    const int spare = std::max(area.height - graphics.GetWordWrappedHeight(area.width, text), 0);
    TextBlock{font, color, area, text}.Draw(graphics, {0, spare / 2});
}
