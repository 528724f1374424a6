#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/Color.h"
#include "framework/display/images/DDImage.h"
#include "framework/ui/fonts/ImageFont.h"

class Fonts;

// The look of plain buttons.
struct ButtonParams {
    explicit ButtonParams(const Fonts& fonts);
    virtual ~ButtonParams() = default;

    Lumo::Ref<Lumo::ImageFont> font;  // null when the fonts table has none
    Color color = Color::Black;
    Lumo::Ref<Lumo::DDImage> normal, hover, pressed;
};
