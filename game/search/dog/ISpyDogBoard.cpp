#include "game/search/dog/ISpyDogBoard.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/StepSeconds.h"
#include "game/boards/panels/InterfaceScore.h"
#include "game/boards/panels/MinigamesButtons.h"
#include "game/shell/BaseApp.h"

ISpyDogBoard::ISpyDogBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile)
    : BaseBoard(app, levelFile, layoutFile), play(app, *this, level, layoutFile) {
    XmlFile meta, layout(layoutFile);
    if (level.Load(levelFile, meta)) LoadDog(levelFile);
    else LeaveBrokenLevel();
    buttons = MinigamesButtons::Load(app, *this, layout.GetChild("Buttons"));
    minigameButtons = buttons.get();
    play.ResetCounters();
    SetTopEffects(&play.scorePanel);
}

ISpyDogBoard::~ISpyDogBoard() = default;

void ISpyDogBoard::LoadDog(const std::string& levelFile) {
    XmlFile file(levelFile);
    if (!file.HasChild("Dog")) return TellProblem(levelFile, "it has no \"Dog\", so it cannot be won");
    dog.emplace(file.GetChild("Dog"));
    play.itemsPanel.total = 1;
}

void ISpyDogBoard::Update() {
    BaseBoard::Update();
    if (dog && IsReadyForInput()) dog->Step(cStepSeconds);
}

void ISpyDogBoard::UpdatePartial(float steps) {
    if (!IsReadyForInput()) return;
    level.Update(steps * cStepSeconds);
    play.Update(steps * cStepSeconds);
}

void ISpyDogBoard::DrawGame(Lumo::Graphics& graphics) {
    level.Draw(graphics);
    if (dog) dog->Draw(graphics);
}

void ISpyDogBoard::MouseMove(int mouseX, int mouseY) {
    BaseBoard::MouseMove(mouseX, mouseY);
    play.MouseMove(mouseX, mouseY);
}

void ISpyDogBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    BaseBoard::MouseDown(mouseX, mouseY, clickCode);
    if ((clickCode != 1 && clickCode != 2) || !IsReadyForInput() || IsLevelFinished()) return;
    play.wrongClicks.Mark({mouseX, mouseY});
    app.Sounds->Play("wrong_click");
    if (IsDogHidden()) return play.MouseDown(mouseX, mouseY, clickCode);
    dog->ShowFound();
    play.itemsPanel.found = 1;
    StartLevelFinish();
}

void ISpyDogBoard::MouseUp(int mouseX, int mouseY, int clickCode) {
    if (IsDogHidden()) play.MouseUp(mouseX, mouseY, clickCode);
    BaseBoard::MouseUp(mouseX, mouseY, clickCode);
}

void ISpyDogBoard::AfterFinishEffect() {
    play.scorePanel.FinishEffects();
    ShowStatsDialog();
}
