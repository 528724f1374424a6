#include "game/boards/BaseBoard.h"
#include "game/graphic/GameCursor.h"
#include "game/graphic/pictures/ImagePixels.h"
#include "game/ispy/Level.h"
#include "game/ispy/actions/ActionFactory.h"
#include "game/ispy/closeups/SubLocationInterface.h"
#include "game/search/hands/Interface.h"
#include "game/search/hands/Inventory.h"
#include "game/search/tasks/ISpyTaskShower.h"
#include "game/shell/BaseApp.h"

namespace ispy {

bool Interface::IsInScene(int x, int y) const { return GetImagePixel(sceneMask.Get(), x, y).alpha < 128; }

// Moving.

void Interface::MouseMove(int x, int y) {
    if (held && inventory) inventory->ShowHeldCursor(IsInScene(x, y));
    if (delegate) return delegate->MouseMove(x, y);
    mouse = {x, y};
    if (GetActiveHint() && IsInScene(x, y)) hint->MouseMove(x, y);
    Hover(IsInScene(x, y) ? level->ObjectAt(x, y) : nullptr);
    hoverHighlight.MoveTo(x, y);
    UpdateCursor();
}

void Interface::Hover(Object* object) {
    if (object == hovered) return;
    if (hovered) {
        hovered->OnHover(false, nullptr);
        hoverHighlight.Clear();
        if (smallHints) smallHints->HideFor(hovered);
    }
    hovered = object;
    if (!object) return;
    object->OnHover(true, held);
    if (autoHighlights && object->HasHighlight()) autoHighlights->StartPause();
    if (!held || object->AcceptsItems()) hoverHighlight.Show(object, true);
    object->ShowMessage(false, held);
}

void Interface::MouseLeave() {
    hoverHighlight.Clear();
    hovered = nullptr;
    UpdateCursor();
}

void Interface::UpdateCursor() {
    if (!IsInScene(mouse.x, mouse.y)) return app.SetCursor(CursorPointer);
    if (delegate) return delegate->UpdateCursor();
    if (GetActiveHint() && hint->ClaimsCursor()) return;
    if (HoldsDragged()) app.SetCursor(CursorDragging);
    else if (held) app.SetCursor(CursorHand);
    else if (!hoverHighlight.ClaimsCursor()) app.SetCursor(CursorPointer);
}

// Pressing.

void Interface::MouseDown(int x, int y, int clickCode) {
    const bool isLeft = clickCode == 1 || clickCode == 2;
    if (!isLeft) DropHint();
    if (delegate) return delegate->MouseDown(x, y, clickCode);
    if (board.IsLevelFinished()) return;
    if (!isLeft) {
        if (held) ReleaseHeldItem();
        else if (taskShower) taskShower->LeaveHintMode();
        return;
    }
    if (HoldsDragged()) DropDragged();  // its release got lost
    LandWhere([&](const Drag& drag) { return drag.inside || drag.LandsOn({x, y}); });
    mouse = {x, y};
    pressHandled = !IsInScene(x, y) ||
                   PressOn(held && held->applyByRect ? level->ObjectUnderItem(held, x, y) : level->ObjectAt(x, y));
}

bool Interface::PressOn(Object* target) {
    if (level->IsFading()) return true;  // many players open a close-up with a double click
    if (target && autoHighlights) autoHighlights->Forget(*target);
    if (!target || !target->IsClickable()) return false;
    if (target->IsIgnoring()) return true;
    if (target->drag && !target->drag->dropped && !held && target->CurrentStateLayer()) {
        if (!target->Holds(target->drag->condition)) {
            target->ShowMessage(true, nullptr);
            return false;
        }
        app.Sounds->Play(target->drag->pickupSound);
        drags.emplace_back(*target, mouse);
        UpdateCursor();
        return true;
    }
    const Object* item = held;
    const bool used = ClickObject(*target);
    if (used && taskShower) taskShower->LeaveHintMode();
    const bool spoke = target->ShowMessage(true, item);
    if (item && !used && !spoke && smallHints) smallHints->Show(app.TextTable->RandomIncorrectApply(), target);
    MouseMove(mouse.x, mouse.y);
    return used || spoke || item;
}

bool Interface::ClickObject(Object& object) {
    if (held) return ApplyItem(object, *held);
    const bool ran = object.OnClick();
    return (IsFoundByClick(object) && FindTarget(&object)) || ran;
}

bool Interface::IsFoundByClick(const Object& object) const {
    return !object.specialFind && !(taskShower && taskShower->IsKeptForChore(object));
}

// Dragging and letting go.

void Interface::MouseDrag(int x, int y) {
    if (delegate) return delegate->MouseDrag(x, y);
    mouse = {x, y};
    if (!HoldsDragged()) return;
    drags.back().MoveTo(mouse);
    hoverHighlight.Clear();
}

void Interface::MouseUp(int x, int y, int clickCode) {
    if (delegate) return delegate->MouseUp(x, y, clickCode);
    mouse = {x, y};
    if (HoldsDragged()) DropDragged();
    if (pressHandled) wrongClicks.Reset();
    else if (clickCode == 1 && !board.IsLevelFinished() && !app.Profiles->GetCurrent().relaxed) OnWrongClick(x, y);
    MouseMove(x, y);
}

void Interface::OnWrongClick(int x, int y) {
    app.Sounds->Play("wrong_click");
    wrongClicks.Add({x, y});
    board.OnWrongClickPenalty();
}

void Interface::DropDragged() {
    Drag& drag = drags.back();
    drag.Release(mouse);
    app.Sounds->Play(drag.object.drag->dropSound);
    if (drag.inside && drag.object.drag->effect != DragRecord::Landing::Fly) Land(std::prev(drags.end()));
}

void Interface::LandDragged() {
    if (HoldsDragged()) DropDragged();
    LandWhere([](const Drag&) { return true; });
}

// From the start each time: the script of one that lands may land others.
void Interface::LandWhere(const std::function<bool(const Drag&)>& isDue) {
    const auto findNext = [&] {
        return std::ranges::find_if(drags, [&](const Drag& drag) { return drag.released && isDue(drag); });
    };
    for (auto next = findNext(); next != drags.end(); next = findNext()) Land(next);
}

static void SwitchLayer(Object& object) {
    const std::unique_ptr<Action> action = ActionFactory::Create("switchlayer", {});
    action->owner = &object;
    action->Load({});
    action->Execute();
}

// What flies to its place is clicked there, even if its script leaves it inactive.
void Interface::Land(std::list<Drag>::iterator dropped) {
    Object& object = dropped->object;
    const bool inside = dropped->inside, flies = object.drag->effect == DragRecord::Landing::Fly;
    const bool tookClicks = object.IsClickable();
    dropped->Settle();
    drags.erase(dropped);
    if (inside) {
        if (object.drag->effect == DragRecord::Landing::Switch) SwitchLayer(object);
        object.OnDrop();
        if (flies ? tookClicks : object.IsClickable()) ClickObject(object);
    }
    UpdateCursor();
}

}
