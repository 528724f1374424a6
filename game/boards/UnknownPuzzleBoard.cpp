#include "game/boards/UnknownPuzzleBoard.h"

#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/display/Graphics.h"
#include "game/shell/BaseApp.h"

UnknownPuzzleBoard::UnknownPuzzleBoard(BaseApp& app, const LevelRecord& level) : BaseBoard(app, "", ""), level(level) {
    noFinishEffect = true;
}

void UnknownPuzzleBoard::StartPlay() {
    TellProblem("levels.xml", "the game has no puzzle of type \"" + level.type + "\" for \"" + level.name + "\"");
}

void UnknownPuzzleBoard::DrawGame(Lumo::Graphics& graphics) {
    constexpr int lineHeight = 40;
    graphics.SetColor(Color::Black);
    graphics.FillRect(0, 0, width, height);
    graphics.SetFont(app.Font16.Get());
    graphics.SetColor(Color::White);
    WriteCenteredLine(graphics, height / 2 - lineHeight, FindOrKey(app.LevelNameTable, level.name));
    WriteCenteredLine(graphics, height / 2, std::string("This game has no such puzzle."));
    WriteCenteredLine(graphics, height / 2 + lineHeight, std::string("Click to go on."));
}

void UnknownPuzzleBoard::MouseDown(int, int, int button, int) {
    if (button == 0 && IsReadyForInput()) StartLevelFinish();
}

Board CreateUnknownPuzzle(BaseApp& app, const LevelRecord& level) {
    return std::make_unique<UnknownPuzzleBoard>(app, level);
}
