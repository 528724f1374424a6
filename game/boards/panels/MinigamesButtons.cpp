#include "game/boards/panels/MinigamesButtons.h"

#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

// There is little room between the clock and the hint, so a game whose standard buttons are large brings small ones.
static ButtonDesc SmallButtonDesc(BaseApp& app) {
    ButtonDesc desc = StandardButtonDesc(app, "");
    const Lumo::Ref<Lumo::DDImage> normal = TryAppImage("interface/btn_small_normal");
    if (!normal) return desc;
    desc.normal = desc.disabled = normal;
    desc.hover = LoadAppImageDefault("interface/btn_small_hover");
    desc.pressed = LoadAppImageDefault("interface/btn_small_pressed");
    desc.font = app.DefaultFont;
    return desc;
}

MinigamesButtons::MinigamesButtons(BaseApp& app, LevelButtonsHandler& handler) : handler(handler) {
    mouseVisible = false;
    ButtonDesc desc = SmallButtonDesc(app);
    auto addButton = [&](ButtonId id, const char* label, Point place) {
        desc.label = app.TextTable->Get(label);
        desc.position = place;
        auto button = CreateFourStateButton(id, this, desc);
        AddWidget(button.get());
        return button;
    };
    menuButton = addButton(MenuId, "BUTTON_MENU", {120, 534});
    helpButton = addButton(HelpId, "BUTTON_HELP", {120, 564});
}

std::unique_ptr<MinigamesButtons> MinigamesButtons::Load(BaseApp& app, LevelButtonsHandler& handler,
                                                         const XmlNode& element) {
    if (!element.IsValid()) return nullptr;
    auto buttons = std::make_unique<MinigamesButtons>(app, handler);
    const Point menu = ReadXmlIntPair(element.GetChild("Menu"), "x", "y"),
                help = ReadXmlIntPair(element.GetChild("Help"), "x", "y");
    buttons->menuButton->PlaceAt(menu.x, menu.y);
    buttons->helpButton->PlaceAt(help.x, help.y);
    return buttons;
}

void MinigamesButtons::ButtonReleased(int id) { id == MenuId ? handler.ShowGameMenu() : handler.OnHelpButton(); }
