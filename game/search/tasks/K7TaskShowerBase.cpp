#include "game/search/tasks/K7TaskShowerBase.h"

#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"
#include "game/boards/BaseBoard.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/ispy/wide/MultiScreenLevel.h"
#include "game/search/hands/Interface.h"
#include "game/shell/BaseApp.h"

K7TaskShowerBase::K7TaskShowerBase(ispy::Interface& play, const XmlNode& element, const char* cellsName)
    : TabbedPanel(play.app), ISpyTaskShower(*play.level, play.app.LevelNameTable), play(play) {
    LoadPanel(element, element);
    LoadCells(element.GetChild(cellsName));
    if (!cells.empty()) return;
    TellProblem(element, std::string("the list of tasks \"") + cellsName + "\" has no cells");
    play.board.LeaveBrokenLevel();
}

void K7TaskShowerBase::LoadCells(const XmlNode& element) {
    hoverImage = LoadAppImageDefault(element.GetChild("Hover").GetString("path"));
    foregrounds.push_back(LoadAppImageDefault(element.GetChild("Cells").GetString("path")));
    const XmlNode animation = element.GetChild("Animation");
    if (animation.HasAttribute("fps")) changeFps = animation.GetFloat("fps");
    for (XmlNode frame = animation.GetChild("Frame"); frame.IsValid() && changeFps > 0; frame.Next())
        changeFrames.push_back(
            {LoadAppImageDefault(frame.GetString("path")), ReadCoordinate(frame, "y1"), ReadCoordinate(frame, "y2")});
    for (XmlNode item = element.GetChild("Item1"); item.IsValid(); item.Next()) {
        Cell& cell = cells.emplace_back();
        cell.faceRect = cell.rect = ReadXmlRect(item, "x", "y", "w", "h");
        cell.changePlace = item.HasAttribute("ax") ? ReadXmlIntPair(item, "ax", "ay") : Point{cell.rect.x, cell.rect.y};
        if (element.HasAttribute("path"))
            cell.sparks.Load(element, {cell.rect.x + cell.rect.width / 2, cell.rect.y + cell.rect.height / 2});
    }
}

void K7TaskShowerBase::PlaceFaces(int height) {
    for (Cell& cell : cells) cell.faceRect = {cell.rect.x, cell.changePlace.y, cell.rect.width, height};
}

// Tasks and cells.

void K7TaskShowerBase::StartTasks() {
    ClearCells();
    FillCells(CellCount());
}

bool K7TaskShowerBase::HasTasksOnPage() const {
    return std::ranges::any_of(cells, [this](const Cell& cell) { return cell.task && IsOnPage(*cell.task); });
}

std::vector<ispy::Object*> K7TaskShowerBase::GetObjectsOnPage(const ispy::TaskData& task) const {
    std::vector<ispy::Object*> objects = task.objects;
    if (const auto* pages = dynamic_cast<const ispy::MultiScreenLevel*>(&level))
        std::erase_if(objects, [pages](const ispy::Object* object) { return !pages->PageHasObject(object); });
    return objects;
}

bool K7TaskShowerBase::IsTaskAvailable(const ispy::TaskData& task) {
    return ISpyTaskShower::IsTaskAvailable(task) && IsOnPage(task);
}

bool K7TaskShowerBase::IsShownInCell(const ispy::TaskData& task) const {
    return std::ranges::count(cells, &task, &Cell::task) > 0;
}

FloatPoint K7TaskShowerBase::GetFoundTarget(const std::string& name, const ispy::Object& object) {
    if (!visible) return GetHiddenTarget();
    const ispy::TaskData* task = FindTask(name, &object);
    const auto cell = std::ranges::find(cells, task, &Cell::task);
    if (!task || cell == cells.end()) return {float(x), float(y)};
    return {float(x + cell->rect.x + cell->rect.width / 2), float(y + cell->rect.y + cell->rect.height / 2)};
}

bool K7TaskShowerBase::OnObjectFound(const std::string& name, ispy::Object* object) {
    const bool completed = ISpyTaskShower::OnObjectFound(name, object);
    if (completed) BringUp();
    if (onCounted && (completed || AnnouncesParts())) onCounted();
    CallAttention();
    return completed;
}

void K7TaskShowerBase::OnTaskState(bool completed, ispy::TaskData& task) {
    if (completed && task.kind == ispy::TaskData::Kind::Scripted) app.Sounds->Play("task_complete");
}

void K7TaskShowerBase::ChangeTask(ispy::TaskData* before, ispy::TaskData* now) {
    const auto nameOf = [](const ispy::TaskData* task) { return task ? task->name : ""; };
    app.WriteToLogFile("task change: " + nameOf(before) + " -> " + nameOf(now));
    const auto cell = std::ranges::find(cells, before, &Cell::task);
    if (cell == cells.end()) return;
    app.WriteToLogFile("cell = " + std::to_string(cell - cells.begin()));
    cell->task = now;
    SetFace(*cell, now ? GetFace(*now) : Face());
    if (before && (before != now || !IsHalfCounted(*before))) cell->sparks.Restart();
    if (before && before != now && before->objects.empty() && onCellDone)
        onCellDone({x + cell->changePlace.x, y + cell->changePlace.y});
    if (!now || Teach(play.board, now->name + "_obj")) return;
    if (now->kind != ispy::TaskData::Kind::Objects) Teach(play.board, "first_task");
}

bool K7TaskShowerBase::IsHalfCounted(const ispy::TaskData& task) const {
    const auto isComing = [&task](const ispy::Object* object) { return task.HasTaken(*object); };
    return !AnnouncesParts() && std::ranges::any_of(task.objects, isComing);
}

void K7TaskShowerBase::ClearCells() {
    for (Cell& cell : cells) {
        cell.task = nullptr;
        SetFace(cell, {});
    }
}

void K7TaskShowerBase::SetFace(Cell& cell, const Face& face) {
    if (face == cell.face) return;
    const Lumo::Ref<Lumo::Image> oldImage = RenderFace(cell);
    cell.face = face;
    if (oldImage) cell.changes.push_back({RenderFace(cell), oldImage});
}

// Null when changes have no animation.
Lumo::Ref<Lumo::Image> K7TaskShowerBase::RenderFace(const Cell& cell) const {
    if (changeFrames.empty() || !changeFrames.front().image) return nullptr;
    const Lumo::Image& model = *changeFrames.front().image;
    const RenderTarget target = RenderTarget::Create(model.GetWidth(), model.GetHeight());
    target.context->Translate(-cell.changePlace.x, -cell.changePlace.y);
    DrawFace(*target.context, cell.face, cell.faceRect);
    return target.image;
}

// Hints.

ispy::Object* K7TaskShowerBase::PickHintTarget(int cell) const {
    const ispy::TaskData* task = TaskInCell(cell);
    if (!task) return nullptr;
    std::vector<ispy::Object*> wanted = GetObjectsOnPage(*task);
    std::erase_if(wanted, [task](const ispy::Object* object) { return task->HasTaken(*object); });
    return PickForHint(wanted, play.level);
}

std::vector<ispy::Object*> K7TaskShowerBase::GetHintTargets() const {
    std::vector<ispy::Object*> targets;
    for (int cell = 0; cell < CellCount(); ++cell)
        if (ispy::Object* target = PickHintTarget(cell)) targets.push_back(target);
    return targets;
}

int K7TaskShowerBase::FindCell(int mouseX, int mouseY) const {
    for (int cell = 0; cell < CellCount(); ++cell)
        if (TaskInCell(cell) && GetCellRect(cell).Contains(mouseX, mouseY)) return cell;
    return cNoCell;
}

void K7TaskShowerBase::MouseDown(int mouseX, int mouseY, int button, int) {
    const int cell = FindCell(mouseX, mouseY);
    if (button != 0) LeaveHintMode();
    if (IsInHintMode() && cell != cNoCell) std::exchange(hintHandler, nullptr)(PickHintTarget(cell));
}

// Time and drawing.

void K7TaskShowerBase::UpdatePartial(float steps) {
    const float seconds = steps * cStepSeconds;
    for (Cell& cell : cells) {
        cell.sparks.Update(seconds);
        if (cell.changes.empty()) continue;
        if ((cell.changes.front().time += seconds) * changeFps >= float(changeFrames.size())) cell.changes.pop_front();
    }
}

void K7TaskShowerBase::Draw(Lumo::Graphics& graphics) {
    TabbedPanel::Draw(graphics);
    for (const Cell& cell : cells) cell.sparks.Draw(graphics);
    if (!showAll) return;
    graphics.SetFont(app.Font8.Get());
    graphics.SetColor(Color::White);
    graphics.DrawString("<All tasks active>", 0, app.Font8->GetAscent());
}

void K7TaskShowerBase::DrawContent(Lumo::Graphics& tinted) {
    if (IsInHintMode() && hoveredCell != cNoCell && hoverImage)
        tinted.DrawImage(hoverImage.Get(), GetCellRect(hoveredCell).x, GetCellRect(hoveredCell).y);
    for (const Cell& cell : cells)
        cell.changes.empty() ? DrawFace(tinted, cell.face, cell.faceRect) : DrawChange(tinted, cell);
}

void K7TaskShowerBase::DrawChange(Lumo::Graphics& tinted, const Cell& cell) const {
    const CellChange& change = cell.changes.front();
    const ChangeFrame& frame = changeFrames[size_t(change.time * changeFps)];
    const auto [left, top] = cell.changePlace;
    tinted.SetColor(Color::White);
    if (frame.image) tinted.DrawImage(frame.image.Get(), left, top);
    tinted.DrawImageStretched(change.newImage.Get(), left, top, change.newImage->GetWidth(), frame.newHeight);
    tinted.DrawImageStretched(change.oldImage.Get(), left, top + frame.newHeight, change.oldImage->GetWidth(),
                              frame.oldHeight);
}
