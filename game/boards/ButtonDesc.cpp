#include "game/boards/ButtonDesc.h"

#include "framework/app/basics/TextUtils.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

ButtonDesc ReadButtonDesc(BaseApp& app, const XmlNode& element) {
    ButtonDesc desc;
    desc.normal = LoadAppImageDefault(element.GetString("normal_image"));
    desc.pressed = LoadAppImageDefault(element.GetString("pressed_image"));
    desc.hover = LoadAppImageDefault(element.GetString("hover_image"));
    desc.disabled = LoadAppImageDefault(element.GetString("disabled_image"));
    desc.font = app.LoadCachedFont(element.GetString("font"));
    std::string text = element.GetString("text");
    if (!text.empty()) desc.label = app.TextTable->Get(text);
    desc.color = ReadColorAttribute(element, "color");
    desc.disabledColor = ReadColorAttribute(element, "disabled_color");
    desc.labelOffset = ParseIntPair(element.GetString("offset"));
    desc.position = ParseIntPair(element.GetString("xy"));
    return desc;
}

ButtonDesc StandardButtonDesc(BaseApp& app, const std::string& labelId) {
    const ButtonParams& look = *app.Buttons;
    ButtonDesc desc;
    desc.normal = desc.disabled = look.normal;
    desc.hover = look.hover;
    desc.pressed = look.pressed;
    desc.font = look.font ? look.font : app.DefaultFont;
    desc.color = desc.disabledColor = look.color;
    if (!labelId.empty()) desc.label = app.TextTable->Get(labelId);
    return desc;
}
