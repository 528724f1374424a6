#pragma once
#include "game/boards/BaseBoard.h"
#include "game/shell/levels/LevelFactory.h"

// Stands for a level of a type that the game has no puzzle for: it says so, and a click passes it. As main menu a click
// goes on with the game.
class PlaceholderBoard : public BaseBoard {
public:
    PlaceholderBoard(BaseApp& app, const LevelRecord& level);

    void StartPlay() override;
    void DrawGame(Lumo::Graphics& graphics) override;
    using BaseBoard::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void ShowGameMenu() override;
    void AfterFinishEffect() override { Complete(); }

private:
    bool IsMainMenu() const { return level.type == "MainMenu"; }

    LevelRecord level;
};

Board CreatePlaceholder(BaseApp& app, const LevelRecord& level);
