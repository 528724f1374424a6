#include "game/shell/texts/Fonts.h"

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/shell/BaseApp.h"

Fonts::Fonts(BaseApp& app) : fallback{app.DefaultFont} {
    static constexpr const char* names[SlotCount] = {"numbers",        "ispy_names",    "tutorial",
                                                     "tutorial_small", "dialog",        "main_button",
                                                     "mmenu_click",    "mmenu_welcome", "button"};
    XmlFile file("interface/fonts.xml");
    if (!file.IsLoaded()) return;
    for (int slot = 0; slot < SlotCount; ++slot) entries[size_t(slot)] = ReadFont(app, file.GetChild(names[slot]));
}

Fonts::Entry Fonts::ReadFont(BaseApp& app, const XmlNode& element) {
    return {app.LoadCachedFont(element.GetString("path")), ReadColorAttribute(element, "color")};
}
