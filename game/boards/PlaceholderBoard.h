#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/images/DDImage.h"
#include "framework/ui/fonts/ImageFont.h"
#include "game/boards/BaseBoard.h"
#include "game/shell/levels/LevelFactory.h"

// Stands in for a level whose own board does not exist yet: it shows the level's name, and a click wins it. As main
// menu a click goes on with the game.
class PlaceholderBoard : public BaseBoard {
public:
    PlaceholderBoard(BaseApp& app, const LevelRecord& level);

    void Draw(Lumo::Graphics& graphics) override;
    using Widget::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void AfterFinishEffect() override { Complete(); }

private:
    std::string title;
    bool isMainMenu;
    Lumo::Ref<Lumo::DDImage> picture;
    Lumo::Ref<Lumo::ImageFont> font;
};

Board CreatePlaceholder(BaseApp& app, const LevelRecord& level);
