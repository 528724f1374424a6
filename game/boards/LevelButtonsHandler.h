#pragma once

// What the buttons around a level ask of its board.
class LevelButtonsHandler {
public:
    virtual void OnHelpButton() = 0;
    virtual void OnShopButton() = 0;
    virtual void OnLevelMapButton() = 0;
    virtual void ShowGameMenu() = 0;
    virtual void PauseOnFocusLoss() = 0;  // also Esc, Enter and space: opens the pause menu

protected:
    ~LevelButtonsHandler() = default;
};
