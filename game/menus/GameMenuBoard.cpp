#include "game/menus/GameMenuBoard.h"

#include "game/boards/BaseBoard.h"
#include "game/boards/StepSeconds.h"
#include "game/menus/dialogs/ConfirmDialog.h"
#include "game/menus/dialogs/OptionsDialog.h"
#include "game/shell/BaseApp.h"

GameMenuBoard::GameMenuBoard(BaseApp& app, const std::string& layoutPath) : BoardDialog(app) {
    XmlFile layout(layoutPath);
    LoadBackground(layout.GetChild("Background").GetString("path"));
    position = {app.width / 2 - boxWidth / 2, app.height / 2 - boxHeight / 2};
    const XmlNode pause = layout.GetChild("Pause");
    LoadButton(pause.GetChild("resume_game_button"), ResumeId, "BUTTON_RESUME_GAME");
    LoadButton(pause.GetChild("options_button"), OptionsId, "BUTTON_OPTIONS");
    LoadButton(pause.GetChild("levels_map_button"), LevelMapId, "BUTTON_LEVELS_MAP").visible = app.DeveloperMode;
    LoadButton(pause.GetChild("main_menu_button"), MainMenuId, "BUTTON_MAIN_MENU");
    if (!layout.HasChild("Particles")) return;
    particles = CreateParticlesFromXml(layout.GetChild("Particles"), "path");
    CenterParticlesOnScreen(*particles);
}

void GameMenuBoard::Open(BaseApp& app, const std::string& layoutPath) {
    if (open) return;
    auto* menu = new GameMenuBoard(app, layoutPath);
    menu->Show(app.widgetManager.get(), [menu, &app] {
        app.SafeDeleteWidget(menu);
        if (!app.widgetManager->focus) app.widgetManager->SetFocus(app.CurrentScreen);
    });
}

void GameMenuBoard::OnShown() {
    open = this;
    manager->SetFocus(this);
    app.PlayEffectSound("pause");
}

void GameMenuBoard::CloseGlobal() {
    if (!open) return;
    open->app.SafeDeleteWidget(open);
    open->manager->RemoveWidget(open);
}

void GameMenuBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    open = nullptr;
    ConfirmDialog::DismissQuestionsOf(*this);
    BoardDialog::OnDetached(oldManager);
}

void GameMenuBoard::Update() {
    if (particles) particles->Update(cStepSeconds);
    BoardDialog::Update();
}

void GameMenuBoard::Draw(Lumo::Graphics& graphics) {
    dimLayer->Draw(graphics);
    if (particles) particles->Draw(graphics);
    BoardDialog::Draw(graphics);
}

void GameMenuBoard::ButtonReleased(int id) {
    if (!TakesButtons()) return;
    if (id == ResumeId) Resume();
    else if (id == OptionsId) OpenDialog(app, std::make_unique<OptionsDialog>(app, "interface/options.xml"));
    else AskBeforeLeaving(ButtonId(id));
}

void GameMenuBoard::Resume() {
    StartClose();
    if (BaseBoard* board = app.GetCurrentBaseBoard()) manager->SetFocus(board);
}

void GameMenuBoard::AskBeforeLeaving(ButtonId goal) {
    app.SaveLevelState();
    pendingAction = goal;
    OpenDialog(app, std::make_unique<ConfirmDialog>(app, "interface/confirm_progress.xml", this));
}

void GameMenuBoard::OnConfirmOk() {
    StartClose();
    if (pendingAction == LevelMapId) GoToLevelMapFromMenu();
    else if (pendingAction == MainMenuId) app.GoToMainMenu();
}

void GameMenuBoard::GoToLevelMapFromMenu() {
    if (BaseBoard* board = app.GetCurrentBaseBoard()) board->result.result = LevelResult::LeftForMap;
    app.GoToLevelMap();
}
