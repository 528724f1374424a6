#include "game/frame/minigame/K7PuzzleBoard.h"

#include "game/frame/buttons/IFaceButton.h"
#include "game/frame/minigame/FinishEffect.h"
#include "game/frame/sphere/MagicWandCounter.h"
#include "game/ispy/Level.h"
#include "game/shell/BaseApp.h"

K7PuzzleBoard::K7PuzzleBoard(BaseApp& app, const std::string& storyFile, const char* tag)
    : BaseBoard(app, storyFile, storyFile), K7InterfaceElements(app, *this), frameTag(tag) {}

void K7PuzzleBoard::LoadInterface(const std::string& path) {
    XmlFile game;
    if (!LoadGameFile(path, game)) LeaveBrokenLevel();
    XmlFile interfaceFile(cInterfacePath);
    K7InterfaceElements::Load(game, path, frameTag, interfaceFile);
    LoadPanels(game, interfaceFile);
    LoadGame(game, interfaceFile);
}

bool K7PuzzleBoard::LoadGameFile(const std::string& path, XmlFile& game) {
    scene = std::make_unique<ispy::Level>();
    return scene->Load(path, game);
}

void K7PuzzleBoard::OnAttached(Lumo::WidgetManager* newManager) {
    BaseBoard::OnAttached(newManager);
    OnAddedToBoard();
}

void K7PuzzleBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    BaseBoard::OnDetached(oldManager);
    OnRemovedFromBoard();
}

void K7PuzzleBoard::StartPlay() {
    if (scene) scene->Start();
}

void K7PuzzleBoard::Update() {
    if (CanUseHint() && !solved && IsTimeOver()) return app.ReturnToLevelMap();
    if (CanUseHint() && solved) UpdateEnd();
    BaseBoard::Update();
}

bool K7PuzzleBoard::IsGoalReached() const { return !solvedEffect || solvedEffect->IsFinished(); }

void K7PuzzleBoard::UpdateEnd() {
    if (solvedEffect && !solvedEffect->IsStarted()) solvedEffect->Start();
    if (!endStarted && IsGoalReached()) {
        endStarted = endWaits = true;
        RunFinishActions();
    }
    if (!endWaits || IsZooming()) return;
    endWaits = false;
    const bool canBeClicked = continueButton->id == CommandContinue && continueButton->width > 0;
    if (continueAfterSolve && canBeClicked) SetInterfaceBlocked(true);
    else OnInterfaceCommand(CommandContinue);
}

void K7PuzzleBoard::WriteJournal() {
    if (scene) scene->WriteJournal();
}

void K7PuzzleBoard::RunFinishActions() {
    if (scene) scene->RunFinishActions(false);
}

void K7PuzzleBoard::UpdatePartial(float steps) {
    const float seconds = steps * 0.01f;
    UpdateGame(seconds);
    K7InterfaceElements::Update(seconds);
    if (solvedEffect) solvedEffect->Update(seconds);
    SyncBoardState();
}

void K7PuzzleBoard::DrawInterface(Lumo::Graphics& graphics) {
    if (solvedEffect) solvedEffect->Draw(graphics);
    K7InterfaceElements::Draw(graphics);
}

void K7PuzzleBoard::MouseMove(int mouseX, int mouseY) {
    wandCounter->MouseMove(mouseX, mouseY);
    BaseBoard::MouseMove(mouseX, mouseY);
}

void K7PuzzleBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    wandCounter->MouseDown(mouseX, mouseY, clickCode);
    BaseBoard::MouseDown(mouseX, mouseY, clickCode);
}

void K7PuzzleBoard::OnInterfaceCommand(int id) {
    switch (id) {
    case CommandMenu: return ShowGameMenu();
    case CommandHelp: return OnHelpButton();
    case CommandSkip: solved = true; return;
    case CommandContinue: return app.Factory->HasNextPart(app.GetCurrentLevelName()) ? Complete() : StartLevelFinish();
    }
}
