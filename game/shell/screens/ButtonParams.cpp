#include "game/shell/screens/ButtonParams.h"

#include "game/graphic/pictures/AppImage.h"
#include "game/shell/texts/Fonts.h"

ButtonParams::ButtonParams(const Fonts& fonts)
    : normal(LoadAppImageDefault("interface/btn_normal")),
      hover(LoadAppImageDefault("interface/btn_hover")),
      pressed(LoadAppImageDefault("interface/btn_pressed")) {
    if (!fonts.Has(Fonts::Button)) return;
    font = fonts.Get(Fonts::Button).font;
    color = fonts.Get(Fonts::Button).color;
}
