#include "game/boards/PlaceholderBoard.h"

#include "framework/app/basics/TextUtils.h"
#include "framework/display/Graphics.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

PlaceholderBoard::PlaceholderBoard(BaseApp& app, const LevelRecord& level)
    : BaseBoard(app, level.xml_cfg_path, ""),
      title(FindOrKey(app.LevelNameTable, level.name)),
      isMainMenu(level.type == "MainMenu"),
      picture(TryAppImage(StripExtension(level.xml_cfg_path))),
      font(app.LoadCachedFont("fonts/Title36.txt")) {
    if (!picture) picture = TryAppImage("levels/breakwater");
}

void PlaceholderBoard::Draw(Lumo::Graphics& graphics) {
    graphics.SetColor(Color::Black);
    graphics.FillRect(0, 0, width, height);
    if (picture) graphics.DrawImage(picture.Get(), 0, 0);
    graphics.SetFont(font.Get());
    WriteCenteredLine(graphics, height / 8, title, Color(251, 227, 180), Color(20, 29, 58));
}

void PlaceholderBoard::MouseDown(int, int, int button, int) {
    if (button != 0) return;
    if (isMainMenu && !app.DeveloperMode) app.ContinueGame();
    else StartLevelFinish();
}

Board CreatePlaceholder(BaseApp& app, const LevelRecord& level) {
    return std::make_unique<PlaceholderBoard>(app, level);
}
