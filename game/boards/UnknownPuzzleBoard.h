#pragma once
#include "game/boards/BaseBoard.h"
#include "game/shell/levels/LevelFactory.h"

// Replaces a level of a type that the game has no puzzle for: it says so, and a click completes it.
class UnknownPuzzleBoard : public BaseBoard {
public:
    UnknownPuzzleBoard(BaseApp& app, const LevelRecord& level);

    void StartPlay() override;
    void DrawGame(Lumo::Graphics& graphics) override;
    using BaseBoard::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void AfterFinishEffect() override { Complete(); }

private:
    LevelRecord level;
};

Board CreateUnknownPuzzle(BaseApp& app, const LevelRecord& level);
