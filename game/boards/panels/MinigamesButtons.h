#pragma once
#include <memory>

#include "framework/app/xml/XmlNode.h"
#include "framework/ui/controls/ButtonListener.h"
#include "game/boards/FourStateButton.h"
#include "game/boards/LevelButtonsHandler.h"

// The Menu and Help buttons of a minigame. Everywhere else the mouse reaches the board.
class MinigamesButtons : public Lumo::Widget, public Lumo::ButtonListener {
public:
    MinigamesButtons(BaseApp& app, LevelButtonsHandler& handler);
    // Places them as the element's "Menu" and "Help" say; null without the element.
    static std::unique_ptr<MinigamesButtons> Load(BaseApp& app, LevelButtonsHandler& handler, const XmlNode& element);

    FourStateButton& GetHelpButton() { return *helpButton; }
    void ButtonReleased(int id) override;

private:
    enum ButtonId { HelpId = 0, MenuId = 3 };

    LevelButtonsHandler& handler;
    std::unique_ptr<FourStateButton> menuButton, helpButton;
};
