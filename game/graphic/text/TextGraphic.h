#pragma once
#include "framework/display/Font.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// What text nodes share: a text with colour tags, its font and its measured size. Without a font it measures 0 and
// draws nothing.
class TextGraphic : public Graphic {
public:
    explicit TextGraphic(const Lumo::Ref<Lumo::Font>& font) : font(font) {}

    std::string GetText() const override { return text; }
    int GetWidth() const override { return font ? width : 0; }
    int GetHeight() const override { return font ? height : 0; }

    Lumo::Ref<Lumo::Font> font;

protected:
    void MeasureLine();  // as one line

    std::string text;
    int width = 0;
    int height = 0;
};

}
