#include "game/search/generic/ISpyRiddleBoard.h"

#include "game/shell/BaseApp.h"

ISpyRiddleBoard::ISpyRiddleBoard(BaseApp& app, const std::string& levelFile, const std::string& interfaceFile,
                                 const std::string& tutorialFile)
    : ISpySlotBoard(app, levelFile, tutorialFile), tooltips(app) {
    LoadLevel("", levelFile, interfaceFile);
    tooltips.Load("interface/tutorial.xml");
}

std::unique_ptr<ISpyObjectShower> ISpyRiddleBoard::CreatePanel(XmlFile& interfaceFile) {
    tooltipSize = ReadXmlIntPair(interfaceFile.GetChild("ToolTip"), "w", "h");
    return CreateNames(interfaceFile);
}

void ISpyRiddleBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    ShowRiddle("");
    ISpySlotBoard::OnDetached(oldManager);
}

// The slot's task may change, or a dialog may open, while the mouse is at rest.
void ISpyRiddleBoard::Update() {
    ISpySlotBoard::Update();
    ShowRiddle(manager && TakesInput() && hoveredSlot == openSlot ? GetRiddle(openSlot) : "");
}

std::string ISpyRiddleBoard::GetRiddle(int slot) const {
    const ispy::TaskData* task = GetPanel().GetTask(slot);
    return task ? StringMapFindRef(app.LevelNameTable, task->name + "_riddle") : "";
}

void ISpyRiddleBoard::ShowRiddle(const std::string& riddle) {
    if (riddle == shownRiddle) return;
    shownRiddle = riddle;
    tooltips.Clear();
    if (riddle.empty()) return;
    const Rect slot = GetPanel().GetSlotRect(openSlot);
    tooltips.Show(nullptr, ToolTipSide::Bottom, riddle, manager, false, tooltipSize, {slot.x + slot.width / 2, slot.y});
}

void ISpyRiddleBoard::DrawVariant(Lumo::Graphics& graphics) {
    ISpySlotBoard::DrawVariant(graphics);
    for (int slot = 0; slot < GetPanel().GetSlotCount(); ++slot)
        if (slot != openSlot && !GetRiddle(slot).empty()) GetPanel().DrawDisabled(graphics, slot);
}

void ISpyRiddleBoard::MouseMove(int mouseX, int mouseY) {
    ISpySlotBoard::MouseMove(mouseX, mouseY);
    hoveredSlot = GetPanel().FindSlotAt(mouseX, mouseY);
}

void ISpyRiddleBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    ISpySlotBoard::MouseDown(mouseX, mouseY, clickCode);
    const std::optional<int> slot = FindPressedSlot(mouseX, mouseY, clickCode);
    if (!slot || GetRiddle(*slot).empty()) return;
    openSlot = *slot;
    MouseMove(mouseX, mouseY);
}

void ISpyRiddleBoard::MouseLeave() {
    ISpySlotBoard::MouseLeave();
    hoveredSlot.reset();
}
