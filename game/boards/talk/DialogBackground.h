#pragma once
#include "game/graphic/nodes/Graphic.h"

class BaseApp;
class BaseBoard;
class Characters;

// What lies between the game and the people of a dialog: a blurred copy of the screen, a veil, or nothing. Behind the
// copy the board need not draw its game.
class DialogBackground {
public:
    explicit DialogBackground(BaseApp& app) : app(app) {}
    ~DialogBackground() { UncoverGame(); }

    void FadeIn(const Characters& characters, bool screenshotMode, bool dimmed);
    void FadeOut();
    void Drop();

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);

private:
    void UncoverGame();

    BaseApp& app;
    Lumo::Ref<graphic::Graphic> node;
    bool willCover = false;
    BaseBoard* coveredBoard = nullptr;
};
