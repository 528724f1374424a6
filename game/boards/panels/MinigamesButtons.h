#pragma once
#include <memory>

#include "framework/ui/controls/ButtonListener.h"
#include "game/boards/FourStateButton.h"
#include "game/boards/LevelButtonsHandler.h"

// The Menu and Help buttons of a minigame. Beside them the mouse reaches the board.
class MinigamesButtons : public Lumo::Widget, public Lumo::ButtonListener {
public:
    MinigamesButtons(BaseApp& app, LevelButtonsHandler& handler);

    FourStateButton& GetMenuButton() { return *menuButton; }
    FourStateButton& GetHelpButton() { return *helpButton; }
    void ButtonReleased(int id) override;

private:
    enum ButtonId { HelpId = 0, MenuId = 3 };

    LevelButtonsHandler& handler;
    std::unique_ptr<FourStateButton> menuButton, helpButton;
};
