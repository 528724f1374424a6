#include "framework/ui/WidgetContainer.h"

#include <algorithm>

#include "framework/app/LumoAppBase.h"
#include "framework/display/Graphics.h"
#include "framework/ui/Widget.h"
#include "framework/ui/WidgetManager.h"

namespace Lumo {

namespace {

void ForgetManager(const WidgetContainer& tree) {
    for (Widget* child : tree.children) {
        child->manager = nullptr;
        ForgetManager(*child);
    }
}

}

// Whoever owns the children may still use and delete them.
WidgetContainer::~WidgetContainer() {
    for (Widget* child : children) child->parent = nullptr;
    ForgetManager(*this);
}

WidgetContainer::Walk::Walk(WidgetContainer& container) : container(container), at(container.children.begin()) {
    container.walks.push_back(this);
}

WidgetContainer::Walk::~Walk() { container.walks.pop_back(); }

template <class Action> void WidgetContainer::ForEachChild(Action action) {
    Walk walk(*this);
    while (walk.at != children.end()) {
        walk.moved = false;
        action(**walk.at);
        if (!walk.moved) ++walk.at;
    }
}

void WidgetContainer::AddWidget(Widget* widget) {
    if (HasWidget(widget)) return;
    if (widget->parent) widget->parent->RemoveWidget(widget);
    if (widget->parent) return;  // a handler has found it another place
    Insert(widget, children.end());
    widget->parent = this;
    if (manager) Attach(*widget, manager);
    if (manager && HasWidget(widget)) widget->MarkDirtyWithBelow();
    if (manager) manager->RecheckMouseOver();
    MarkDirty();
}

void WidgetContainer::Attach(Widget& widget, WidgetManager* manager) {
    widget.manager = manager;
    ++widget.attachments;
    widget.OnAttached(manager);
}

void WidgetContainer::RemoveWidget(Widget* widget) {
    if (!HasWidget(widget)) return;
    Detach(*widget);
    if (widget->parent != this || widget->manager) return;  // a handler has removed it, and perhaps added it again
    widget->parent = nullptr;
    Take(widget);
}

void WidgetContainer::Detach(Widget& widget) {
    WidgetManager* manager = widget.manager;
    if (!manager) return;
    // A handler that removes or moves the widget, or one around it, comes here again. That inner call does the rest.
    const auto isLeaving = [&widget, attachment = widget.attachments] {
        return widget.manager && widget.attachments == attachment;
    };
    if (!widget.inOnDetached) {
        widget.ForEachChild([&](Widget& child) {
            if (isLeaving()) Detach(child);
        });
        if (isLeaving()) manager->ForgetWidget(&widget);
        if (!isLeaving()) return;
        widget.inOnDetached = true;
        widget.OnDetached(manager);
        if (!isLeaving()) return;
    }
    widget.inOnDetached = false;
    widget.MarkDirtyWithBelow(&widget);
    widget.manager = nullptr;
    // Handlers may have given it new children, whose handlers may bring it back into play.
    widget.ForEachChild([&](Widget& child) {
        if (widget.manager) return;
        Detach(child);
        if (widget.manager && child.parent == &widget && !child.manager) Attach(child, widget.manager);
    });
    if (widget.manager) return;
    manager->ForgetWidget(&widget);
    if (manager->defaultTab == &widget) manager->defaultTab = nullptr;
    for (WidgetManager::SavedModalState& saved : manager->modalStack) {
        if (saved.baseModal == &widget) saved.baseModal = nullptr;
        if (saved.focus == &widget) saved.focus = nullptr;
    }
    for (WidgetManager::DeferredOverlay& overlay : manager->overlays)
        if (overlay.widget == &widget) overlay.widget = nullptr;
}

bool WidgetContainer::HasWidget(Widget* widget) const {
    return std::find(children.begin(), children.end(), widget) != children.end();
}

void WidgetContainer::RemoveAllWidgets(bool deleteThem, bool recursive) {
    while (!children.empty()) {
        Widget* widget = children.front();
        RemoveWidget(widget);
        if (recursive) widget->RemoveAllWidgets(deleteThem, recursive);
        if (deleteThem) delete widget;
    }
}

void WidgetContainer::BringToFront(Widget* widget) {
    if (!Take(widget)) return;
    Insert(widget, children.end());
    widget->ZOrderChanged();
}

void WidgetContainer::BringToBack(Widget* widget) {
    if (!Take(widget)) return;
    Insert(widget, children.begin());
    widget->ZOrderChanged();
}

void WidgetContainer::PutBehind(Widget* widget, Widget* reference) {
    if (widget == reference || !Take(widget)) return;
    Insert(widget, std::find(children.begin(), children.end(), reference));
    widget->ZOrderChanged();
}

void WidgetContainer::PutInFront(Widget* widget, Widget* reference) {
    if (widget == reference || !Take(widget)) return;
    auto place = std::find(children.begin(), children.end(), reference);
    Insert(widget, place == children.end() ? place : std::next(place));
    widget->ZOrderChanged();
}

// As near to `start` as the z-order allows.
void WidgetContainer::Insert(Widget* widget, std::list<Widget*>::iterator start) {
    while (start != children.end() && (*start)->zOrder < widget->zOrder) ++start;
    while (start != children.begin() && (*std::prev(start))->zOrder > widget->zOrder) --start;
    children.insert(start, widget);
}

bool WidgetContainer::Take(Widget* widget) {
    auto place = std::find(children.begin(), children.end(), widget);
    if (place == children.end()) return false;
    for (Walk* walk : walks) {
        if (walk->at != place) continue;
        ++walk->at;
        walk->moved = true;
    }
    children.erase(place);
    return true;
}

namespace {

// Which of the two comes first in the tree; null when neither is there.
const Widget* FirstOf(const WidgetContainer& tree, const Widget* one, const Widget* other) {
    for (const Widget* child : tree.children) {
        if (child == one || child == other) return child;
        if (const Widget* found = FirstOf(*child, one, other)) return found;
    }
    return nullptr;
}

}

bool WidgetContainer::IsBelow(Widget* first, Widget* second) const {
    return first && first != second && FirstOf(*this, first, second) == first;
}

bool WidgetContainer::Intersects(const WidgetContainer* other) const {
    return !GetRect().Intersection(other->GetRect()).IsEmpty();
}

Point WidgetContainer::GetAbsolutePosition() const {
    if (!parent) return {x, y};
    Point corner = parent->GetAbsolutePosition();
    return {corner.x + x, corner.y + y};
}

Widget* WidgetContainer::FindWidgetAt(int pointX, int pointY, int flags, bool& found, int& localX, int& localY) const {
    found = false;
    flags = flagModifier.Apply(flags);
    bool belowModal = false;
    for (auto place = children.rbegin(); place != children.rend(); ++place) {
        Widget* child = *place;
        int childFlags = child->flagModifier.Apply(flags);
        if (belowModal) childFlags = manager->belowModalModifier.Apply(childFlags);
        if ((childFlags & FlagAllowMouse) && child->visible) {
            int childX = pointX - child->x, childY = pointY - child->y;
            Widget* inside = child->FindWidgetAt(childX, childY, childFlags, found, localX, localY);
            if (inside || found) return inside;
            Rect area = child->GetMouseRect();
            bool isInside =
                pointX >= area.x && pointX < area.x + area.width && pointY >= area.y && pointY < area.y + area.height;
            if (child->mouseVisible && isInside && child->IsPointSolid(childX, childY)) {
                found = true;
                localX = childX;
                localY = childY;
                return child;
            }
        }
        belowModal = belowModal || (manager && child == manager->baseModal);
    }
    return nullptr;
}

void WidgetContainer::MarkDirty() {
    if (parent) parent->MarkDirty(this);
    else dirty = true;
}

void WidgetContainer::MarkDirtyWithBelow() {
    if (parent) parent->MarkDirtyWithBelow(this);
    else dirty = true;
}

void WidgetContainer::MarkDirty(WidgetContainer* child) {
    if (child->dirty) return;
    MarkDirty();
    child->dirty = true;
    if (parent) return;
    if (child->hasAlpha) return MarkDirtyWithBelow(child);
    for (auto place = std::find(children.begin(), children.end(), child); place != children.end(); ++place)
        if (*place != child && (*place)->visible && (*place)->Intersects(child)) MarkDirty(*place);
}

void WidgetContainer::MarkDirtyWithBelow(WidgetContainer* child) {
    MarkDirtyWithBelow();
    child->dirty = true;
    if (parent) return;
    auto place = std::find(children.begin(), children.end(), child);
    if (place == children.end()) return;
    Rect seen = Rect(0, 0, width, height).Intersection(child->GetRect());
    for (auto below = place; below != children.begin();) {
        Widget* widget = *--below;
        if (!widget->visible) continue;
        bool covers = !widget->hasTransparencies && !widget->hasAlpha && widget->Contains(seen.x, seen.y) &&
                      widget->Contains(seen.x + seen.width - 1, seen.y + seen.height - 1);
        if (covers || widget->Intersects(child)) MarkDirty(widget);
        if (covers) break;
    }
    for (; place != children.end(); ++place)
        if ((*place)->visible && (*place)->Intersects(child)) MarkDirty(*place);
}

void WidgetContainer::MarkAllDirty() {
    MarkDirty();
    for (Widget* child : children) {
        child->dirty = true;
        child->MarkAllDirty();
    }
}

void WidgetContainer::OnAttached(WidgetManager* newManager) {
    // Handlers may bring the children into another order, and take this container out again.
    const auto findNext = [&] {
        return std::find_if(children.begin(), children.end(), [&](Widget* child) { return !child->manager; });
    };
    for (auto next = findNext(); manager && next != children.end(); next = findNext()) {
        Attach(**next, newManager);
        MarkDirty();
    }
}

void WidgetContainer::OnDetached(WidgetManager* oldManager) {
    ForEachChild([&](Widget& child) {
        oldManager->ForgetWidget(&child);
        child.OnDetached(oldManager);
    });
    if (oldManager->popup == this) oldManager->popup = nullptr;
}

void WidgetContainer::Update() { ++updateCount; }

void WidgetContainer::UpdateAll(ModalFlagState& flags) {
    FlagScope scope(flags, flagModifier);
    if (flags.Current() & FlagMarkDirty) MarkDirty();
    if (!manager || updatePaused) return;
    if ((flags.Current() & FlagUpdate) && lastUpdateNumber != manager->updateCount) {
        lastUpdateNumber = manager->updateCount;
        Update();
    }
    ForEachChild([&](Widget& child) {
        if (manager && &child == manager->baseModal) flags.isAbove = true;
        child.UpdateAll(flags);
    });
}

void WidgetContainer::UpdatePartialAll(ModalFlagState& flags, float fraction) {
    FlagScope scope(flags, flagModifier);
    if (!manager || updatePaused) return;
    if (flags.Current() & FlagUpdate) UpdatePartial(fraction);
    ForEachChild([&](Widget& child) {
        if (manager && &child == manager->baseModal) flags.isAbove = true;
        child.UpdatePartialAll(flags, fraction);
    });
}

void WidgetContainer::DrawAll(ModalFlagState& flags, Graphics& graphics) {
    if (manager && priority > manager->lowestOverlay) manager->FlushDeferredOverlays(priority);
    FlagScope scope(flags, flagModifier);
    if (clip && (flags.Current() & FlagClip)) graphics.ClipRect(0, 0, width, height);
    if (flags.Current() & FlagDraw) {
        graphics.PushState();
        Draw(graphics);
        graphics.PopState();
    }
    DrawChildren(flags, graphics);
}

void WidgetContainer::DrawAllChildren(Graphics& graphics) {
    const WidgetManager& from = manager ? *manager : *gLumoAppBase->widgetManager;
    ModalFlagState flags = from.InitModalFlags();
    DrawChildren(flags, graphics);
}

bool WidgetContainer::DrawChildren(ModalFlagState& flags, const Graphics& graphics, bool onlyDirty) {
    bool drawn = false;
    ForEachChild([&](Widget& child) {
        if (manager && &child == manager->baseModal) flags.isAbove = true;
        if (!child.visible || (onlyDirty && !child.dirty)) return;
        Graphics childGraphics(graphics);
        childGraphics.Translate(child.x, child.y);
        child.DrawAll(flags, childGraphics);
        child.dirty = false;
        drawn = true;
    });
    return drawn;
}

void WidgetContainer::SystemColorsChangedAll() {
    SystemColorsChanged();
    for (Widget* child : children) child->SystemColorsChangedAll();
}

}
