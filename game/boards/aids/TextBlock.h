#pragma once
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"
#include "framework/ui/fonts/ImageFont.h"

class BaseApp;

// Lines of text, wrapped into a rectangle.
struct TextBlock {
    // With the "font" and "font_color" of an element.
    static TextBlock InStyleOf(BaseApp& app, const XmlNode& element, const Rect& rect, const std::string& text);

    void Draw(Lumo::Graphics& graphics, Point corner = {}) const;

    Lumo::Ref<Lumo::ImageFont> font;
    Color color;
    Rect rect;  // from the corner
    std::string text;
    bool centered = true;  // otherwise aligned left
};
