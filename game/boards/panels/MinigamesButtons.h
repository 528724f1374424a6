#pragma once
#include <memory>

#include "framework/app/xml/XmlNode.h"
#include "framework/ui/controls/ButtonListener.h"
#include "game/boards/FourStateButton.h"
#include "game/boards/LevelButtonsHandler.h"

// The Menu and Help buttons of a minigame. Beside them the mouse reaches the board.
class MinigamesButtons : public Lumo::Widget, public Lumo::ButtonListener {
public:
    MinigamesButtons(BaseApp& app, LevelButtonsHandler& handler);
    // At the places of the element's "Menu" and "Help"; null without it.
    static std::unique_ptr<MinigamesButtons> Load(BaseApp& app, LevelButtonsHandler& handler, const XmlNode& element);

    FourStateButton& GetHelpButton() { return *helpButton; }
    void ButtonReleased(int id) override;

private:
    enum ButtonId { HelpId = 0, MenuId = 3 };

    LevelButtonsHandler& handler;
    std::unique_ptr<FourStateButton> menuButton, helpButton;
};
