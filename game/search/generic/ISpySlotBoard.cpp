#include "game/search/generic/ISpySlotBoard.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/boards/StepSeconds.h"
#include "game/shell/BaseApp.h"

void ISpySlotBoard::LoadBoardXml(const std::string&, XmlFile&, XmlFile& interfaceFile) {
    LoadButtons(interfaceFile);
    panel = CreatePanel(interfaceFile);
    tasks = std::make_unique<SlotTaskShower>(*level, app.LevelNameTable, *panel, *app.Sounds);
    play->taskShower = tasks.get();
    if (panel->GetSlotCount() > 0) return;
    TellProblem(level->path, "its interface file has no slots for the list of tasks");
    LeaveBrokenLevel();
}

std::unique_ptr<ISpyNames> ISpySlotBoard::CreateNames(XmlFile& interfaceFile) const {
    return std::make_unique<ISpyNames>(interfaceFile, app.FontTable->Get(Fonts::IspyNames));
}

void ISpySlotBoard::StartPlay() {
    ISpyBaseBoard::StartPlay();
    tasks->FillSlots();
}

void ISpySlotBoard::Update() {
    ISpyBaseBoard::Update();
    panel->Update(cStepSeconds);
}

std::optional<int> ISpySlotBoard::FindPressedSlot(int mouseX, int mouseY, int clickCode) const {
    return (clickCode == 1 || clickCode == 2) && TakesInput() ? panel->FindSlotAt(mouseX, mouseY) : std::nullopt;
}
