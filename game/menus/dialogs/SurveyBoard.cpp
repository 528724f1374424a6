#include "game/menus/dialogs/SurveyBoard.h"

#include "game/shell/BaseApp.h"

SurveyBoard::SurveyBoard(BaseApp& app) : ConfirmDialog(app, "./interface/survey.xml", nullptr, OkOnly) {}

void SurveyBoard::Draw(Lumo::Graphics& graphics) {
    graphics.SetColor(Color::Black);
    graphics.FillRect(0, 0, width, height);
    ConfirmDialog::Draw(graphics);
}

void SurveyBoard::MouseDown(int, int, int) {
    if (!HasWayOut()) app.Shutdown();
}

void SurveyBoard::OnConfirmOk() { app.Shutdown(); }
