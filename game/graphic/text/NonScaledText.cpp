#include "game/graphic/text/NonScaledText.h"

namespace graphic {

NonScaledText::NonScaledText(const Lumo::Ref<Lumo::Font>& font) : TextGraphic(font) { MeasureLine(); }

void NonScaledText::SetText(const std::string& newText) {
    text = newText;
    MeasureLine();
    UpdateTopLeft();
}

void NonScaledText::Draw(Lumo::Graphics& graphics) {
    if (!font) return;
    graphics.SetFont(font.Get());
    graphics.SetColor(color);
    graphics.WriteString(text, int(GetPosition().x), int(GetTopLeft().y + float(font->GetAscent())), -1, 0);
}

}
