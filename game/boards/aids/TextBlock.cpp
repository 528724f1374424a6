#include "game/boards/aids/TextBlock.h"

#include "game/graphic/XmlReaders.h"
#include "game/shell/BaseApp.h"

TextBlock TextBlock::InStyleOf(BaseApp& app, const XmlNode& element, const Rect& rect, const std::string& text) {
    return {app.LoadCachedFont(element.GetString("font")), ReadColorAttribute(element, "font_color"), rect, text};
}

void TextBlock::Draw(Lumo::Graphics& graphics, Point corner) const {
    constexpr int fontSpacing = -1, fromLeft = -1, inMiddle = 0;
    if (!font) return;
    graphics.SetFont(font.Get());
    graphics.SetColor(color);
    graphics.WriteWordWrapped({corner.x + rect.x, corner.y + rect.y, rect.width, rect.height}, text, fontSpacing,
                              centered ? inMiddle : fromLeft);
}
