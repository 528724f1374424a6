#pragma once
#include "game/boards/aids/TextBlock.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/graphic/text/NonScaledText.h"
#include "game/shell/BaseApp.h"

namespace levelmap {

// What several parts of the map read in the same way.

inline FloatPoint ReadPlace(const XmlNode& element) { return ReadXmlFloatPair(element, "x", "y"); }

inline Lumo::Ref<graphic::Graphic> ReadPicture(const XmlNode& element, const char* attribute, FloatPoint center) {
    const auto picture = MakeImageGraphic(element.GetString(attribute));
    picture->SetCenter(center.x, center.y);
    return picture;
}

inline Lumo::Ref<graphic::Graphic> ReadLabel(BaseApp& app, const XmlNode& style) {
    const auto label = Lumo::MakeRef<graphic::NonScaledText>(app.LoadCachedFont(style.GetString("font")));
    label->SetColor(ReadColorAttribute(style, "font_color"));
    return label;
}

inline TextBlock ReadWords(BaseApp& app, const XmlNode& style, const Rect& rect, const std::string& text) {
    TextBlock words = TextBlock::InStyleOf(app, style, rect, text);
    words.centered = false;
    return words;
}

inline void DrawAt(Lumo::Graphics& graphics, graphic::Graphic& picture, FloatPoint center) {
    picture.SetCenter(center.x, center.y);
    picture.Draw(graphics);
}

}
