#include "game/boards/BaseBoard.h"

#include <algorithm>

#include "game/shell/BaseApp.h"
#include "platform/window/Keys.h"

BaseBoard::BaseBoard(BaseApp& app, const std::string&, const std::string&) : CommonMenuWidget(app) {}

BaseBoard::~BaseBoard() {
    if (wasShown) app.Stats->LevelEnd(result);
}

void BaseBoard::OnAttached(Lumo::WidgetManager* newManager) {
    CommonMenuWidget::OnAttached(newManager);
    wasShown = true;
}

void BaseBoard::Update() {
    Widget::Update();
    MarkDirty();
}

void BaseBoard::ClosePauseDialog() { pauseCount = std::max(pauseCount - 1, 0); }

void BaseBoard::StartLevelFinish() {
    if (finished) return;
    finished = true;
    app.MarkCurrentLevelCompleted();
    AfterFinishEffect();
}

void BaseBoard::FinishLevel() {
    app.OnLevelCompleted();
    result.result = LevelResult::Won;
}

bool BaseBoard::DebugKey(int key) {
    if (key != 'R' || !manager->keyDown[platform::KeyControl]) return false;
    app.LoadConfig();
    app.RestartLevel();
    return true;
}
