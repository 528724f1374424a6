#pragma once
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Color.h"
#include "framework/display/Font.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/images/Image.h"

class BaseApp;

// What one XML element says about an image button, wherever in a file the element is.
struct ButtonDesc {
    Lumo::Ref<Lumo::Image> normal, pressed, hover, disabled;
    Lumo::Ref<Lumo::Font> font;
    std::string label;
    Color color;
    Color disabledColor;  // of the label while the button is disabled
    Point labelOffset;    // from the button's middle
    Point position;
};

ButtonDesc ReadButtonDesc(BaseApp& app, const XmlNode& element);
ButtonDesc StandardButtonDesc(BaseApp& app, const std::string& labelId);  // in the look of the game's plain buttons
