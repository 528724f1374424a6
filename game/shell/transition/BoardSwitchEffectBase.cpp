#include "game/shell/transition/BoardSwitchEffectBase.h"

#include "game/shell/BaseApp.h"

bool BoardSwitchEffectBase::CanSwitch(Lumo::Widget* newBoard, const std::string& name) {
    return newBoard && app.CurrentScreen && AcceptsBoard(newBoard, name);
}

void BoardSwitchEffectBase::StartSwitch(Board newBoard) {
    const bool isPrepared = Prepare();
    app.widgetManager->RemoveWidget(this);  // the last switch may still run
    app.ShowScreen(std::move(newBoard));
    if (!isPrepared) return;
    app.CurrentScreen->SetUpdatePaused(true);
    app.widgetManager->AddWidget(this);
}

void BoardSwitchEffectBase::Finish() {
    app.widgetManager->RemoveWidget(this);
    app.widgetManager->SetFocus(app.CurrentScreen);
    app.CurrentScreen->SetUpdatePaused(false);
}
