#include "framework/ui/WidgetManager.h"

#include <algorithm>
#include <utility>

#include "framework/app/LumoAppBase.h"
#include "framework/display/Graphics.h"
#include "framework/display/images/DDImage.h"
#include "framework/ui/Widget.h"
#include "platform/window/Keys.h"

namespace Lumo {

namespace {

constexpr int buttonBits[] = {1, 2, 4};

int ButtonBit(int clickCode) { return clickCode < 0 ? 2 : clickCode == 3 ? 4 : 1; }

int ReleaseCode(int bit) { return bit == 1 ? 1 : bit == 2 ? -1 : 3; }

}

WidgetManager::WidgetManager(LumoAppBase* app) : app(app) { manager = this; }

void WidgetManager::SetMouseRects(const Rect& source, const Rect& destination) {
    mouseSource = source;
    mouseDestination = destination;
    width = destination.width + 2 * destination.x;
    height = destination.height + 2 * destination.y;
}

void WidgetManager::RemapMouse(int& mouseX, int& mouseY) const {
    if (mouseSource.width == 0 || mouseSource.height == 0) return;
    mouseX = (mouseX - mouseSource.x) * mouseDestination.width / mouseSource.width + mouseDestination.x;
    mouseY = (mouseY - mouseSource.y) * mouseDestination.height / mouseSource.height + mouseDestination.y;
}

// --- Mouse

void WidgetManager::Enter(Widget* widget) {
    over = widget;
    widget->isOver = true;
    widget->MouseEnter();
    if (widget->handCursorOnHover) widget->SetHandCursor(true);
}

void WidgetManager::Leave() {
    Widget* left = std::exchange(over, nullptr);
    if (!left) return;
    left->isOver = false;
    left->MouseLeave();
    if (left->handCursorOnHover) left->SetHandCursor(false);
}

bool WidgetManager::IsMouseMoving() const { return toldAt != Point(lastMouseX, lastMouseY); }

void WidgetManager::SetMousePosition(int mouseX, int mouseY) {
    const bool moved = mouseX != lastMouseX || mouseY != lastMouseY;
    lastMouseX = mouseX;
    lastMouseY = mouseY;
    TellWidgetUnderMouse(moved);
    toldAt = {lastMouseX, lastMouseY};
}

// A widget that a handler has removed gets no more events; one that it has put under the mouse is already entered.
void WidgetManager::TellWidgetUnderMouse(bool moved) {
    int localX = 0, localY = 0;
    Widget* widget = GetWidgetAt(lastMouseX, lastMouseY, &localX, &localY);
    if (widget == over) {
        if (widget && moved) widget->MouseMove(localX, localY);
        return;
    }
    Leave();
    if (widget && !over && widget->manager == this) Enter(widget);
    if (widget && over == widget) widget->MouseMove(localX, localY);
}

void WidgetManager::MouseMove(int mouseX, int mouseY) {
    mouseIn = true;
    if (downMask != 0) Drag(mouseX, mouseY);
    else SetMousePosition(mouseX, mouseY);
}

void WidgetManager::Drag(int mouseX, int mouseY) {
    lastMouseX = mouseX;
    lastMouseY = mouseY;
    if (over != lastDown) Leave();
    if (!lastDown) return;
    Point corner = lastDown->GetAbsolutePosition();
    lastDown->MouseDrag(mouseX - corner.x, mouseY - corner.y);
    Widget* widget = GetWidgetAt(mouseX, mouseY);
    if (!widget || widget != lastDown) return Leave();
    if (!over) Enter(widget);
    toldAt = {lastMouseX, lastMouseY};
}

void WidgetManager::MouseDown(int mouseX, int mouseY, int clickCode) {
    int bit = ButtonBit(clickCode);
    heldMask |= bit;
    SetMousePosition(mouseX, mouseY);
    if (popup && !popup->Contains(mouseX, mouseY)) RemoveWidget(std::exchange(popup, nullptr));

    int localX = 0, localY = 0;
    Widget* widget = GetWidgetAt(mouseX, mouseY, &localX, &localY);
    if (lastDown) {
        widget = lastDown;
        Point corner = widget->GetAbsolutePosition();
        localX = mouseX - corner.x;
        localY = mouseY - corner.y;
    }
    lastDown = widget;
    if (!widget) return;
    downMask |= bit;
    if (widget->WantsFocus()) SetFocus(widget);
    if (lastDown != widget) return;
    widget->isDown = true;
    widget->MouseDown(localX, localY, clickCode);
}

void WidgetManager::MouseUp(int mouseX, int mouseY, int clickCode) {
    int bit = ButtonBit(clickCode);
    heldMask &= ~bit;
    bool wasDown = (downMask & bit) != 0;
    downMask &= ~bit;
    if (lastDown && wasDown) {
        Widget* widget = lastDown;
        if (downMask == 0) lastDown = nullptr;
        widget->isDown = false;
        Point corner = widget->GetAbsolutePosition();
        widget->MouseUp(mouseX - corner.x, mouseY - corner.y, clickCode);
    }
    SetMousePosition(mouseX, mouseY);
}

void WidgetManager::SendMouseUps(Widget* widget, int mask) {
    Point corner = widget->GetAbsolutePosition();
    for (int bit : buttonBits) {
        if (!(mask & bit)) continue;
        widget->isDown = false;
        widget->MouseUp(lastMouseX - corner.x, lastMouseY - corner.y, ReleaseCode(bit));
    }
}

void WidgetManager::SendPendingMouseUps() {
    if (!lastDown || downMask == 0) return;
    Widget* widget = std::exchange(lastDown, nullptr);
    SendMouseUps(widget, std::exchange(downMask, 0));
}

void WidgetManager::MouseExit() {
    mouseIn = false;
    Leave();
}

void WidgetManager::MouseWheel(int delta) {
    if (focus) focus->MouseWheel(delta);
}

void WidgetManager::RecheckMouseOver() {
    if (!lastDown) {
        if (mouseIn) TellWidgetUnderMouse(false);
    } else if (over && GetWidgetAt(lastMouseX, lastMouseY) != lastDown) {
        Leave();
    }
}

Widget* WidgetManager::GetWidgetAt(int pointX, int pointY, int* localX, int* localY) const {
    bool found = false;
    int foundX = 0, foundY = 0;
    Widget* widget = FindWidgetAt(pointX, pointY, GetWidgetFlags(), found, foundX, foundY);
    if (!widget || widget->disabled) return nullptr;
    if (localX) *localX = foundX;
    if (localY) *localY = foundY;
    return widget;
}

// --- Keyboard and focus

void WidgetManager::KeyDown(int key) {
    if (key >= 0 && key < int(std::size(keyDown))) keyDown[key] = true;
    if (focus) focus->KeyDown(key);
}

void WidgetManager::KeyUp(int key) {
    if (key >= 0 && key < int(std::size(keyDown))) keyDown[key] = false;
    if (key == platform::KeyTab && keyDown[platform::KeyControl]) return;
    if (focus) focus->KeyUp(key);
}

void WidgetManager::KeyChar(char character) {
    Widget* target = character == platform::KeyTab && keyDown[platform::KeyControl] ? defaultTab : focus;
    if (target) target->KeyChar(character);
}

void WidgetManager::GotFocus() {
    if (appHasFocus) return;
    appHasFocus = true;
    if (focus) focus->GotFocus();
}

void WidgetManager::LostFocus() {
    if (!appHasFocus) return;
    heldMask = 0;
    for (int key = 0; key < int(std::size(keyDown)); ++key)
        if (keyDown[key]) KeyUp(key);
    appHasFocus = false;
    if (focus) focus->LostFocus();
}

void WidgetManager::SetFocus(Widget* widget) {
    if (widget == focus) return;
    if (Widget* old = std::exchange(focus, nullptr)) old->LostFocus();
    if (focus || !widget || widget->manager != this) return;  // whoever lost it may have passed it on
    focus = widget;
    if (appHasFocus) focus->GotFocus();
}

void WidgetManager::ForgetWidget(Widget* widget) {
    if (widget == over) Leave();
    if (widget == lastDown) {
        lastDown = nullptr;
        SendMouseUps(widget, std::exchange(downMask, 0));
    }
    if (widget == focus) {
        focus = nullptr;
        widget->LostFocus();
    }
    if (widget == baseModal) baseModal = nullptr;
}

// --- Modal widgets

void WidgetManager::PushModal(Widget* widget) { PushModal(widget, defaultBelowModal); }

void WidgetManager::PushModal(Widget* widget, const FlagModifier& below) {
    modalStack.push_back({widget, baseModal, focus, belowModalModifier});
    SetBaseModal(widget, below);
}

void WidgetManager::PopModal(Widget* widget) {
    if (modalStack.empty() || modalStack.back().widget != widget) return;
    bool isFinal = false;
    while (!isFinal && !modalStack.empty()) {
        SavedModalState saved = modalStack.back();
        modalStack.pop_back();
        isFinal = saved.baseModal || modalStack.empty();
        SetBaseModal(saved.baseModal, saved.below);
        if (!focus) SetFocus(saved.focus);
    }
}

void WidgetManager::SetBaseModal(Widget* widget, const FlagModifier& below) {
    baseModal = widget;
    belowModalModifier = below;
    if (!widget) return;
    if (below.remove & FlagAllowMouse) {
        if (over && IsBelow(over, widget)) Leave();
        if (lastDown && IsBelow(lastDown, widget)) {
            Widget* captured = std::exchange(lastDown, nullptr);
            SendMouseUps(captured, std::exchange(downMask, 0));
        }
    }
    if ((below.remove & FlagAllowFocus) && focus && IsBelow(focus, widget)) std::exchange(focus, nullptr)->LostFocus();
}

// --- A frame

int WidgetManager::GetWidgetFlags() const { return appHasFocus ? baseFlags : lostFocusModifier.Apply(baseFlags); }

ModalFlagState WidgetManager::InitModalFlags() const {
    int flags = GetWidgetFlags();
    return {flags, belowModalModifier.Apply(flags), baseModal == nullptr};
}

bool WidgetManager::UpdateFrame() {
    ModalFlagState flags = InitModalFlags();
    lastUpdateNumber = ++updateCount;
    UpdateAll(flags);
    return dirty;
}

bool WidgetManager::UpdateFramePartial(float fraction) {
    ModalFlagState flags = InitModalFlags();
    UpdatePartialAll(flags, fraction);
    return dirty;
}

bool WidgetManager::DrawScreen() {
    overlays.clear();
    lowestOverlay = INT_MAX;
    Graphics screen(screenImage);
    currentGraphics = &screen;
    DDImage* surface = dynamic_cast<DDImage*>(screenImage);
    bool locked = surface && surface->LockSurface();

    const bool is3D = app && app->Is3DAccelerated();
    Graphics widgetSpace(screen);
    widgetSpace.SetFastStretch(!is3D);
    widgetSpace.SetLinearBlend(is3D);
    widgetSpace.Translate(-mouseDestination.x, -mouseDestination.y);
    ModalFlagState flags = InitModalFlags();
    const bool drawn = DrawChildren(flags, widgetSpace, true);
    FlushDeferredOverlays(INT_MAX);

    if (locked) surface->UnlockSurface();
    currentGraphics = nullptr;
    dirty = false;
    return drawn;
}

void WidgetManager::DeferOverlay(Widget* widget, int overlayPriority) {
    overlays.push_back({widget, overlayPriority});
    lowestOverlay = std::min(lowestOverlay, overlayPriority);
}

// Lowest priority first; an overlay may queue further ones while it is drawn.
void WidgetManager::FlushDeferredOverlays(int limit) {
    if (!currentGraphics) return;
    while (lowestOverlay < limit) {
        int current = lowestOverlay, next = INT_MAX;
        for (size_t i = 0; i < overlays.size(); ++i) {
            if (!overlays[i].widget) continue;
            if (overlays[i].priority == current) DrawOverlay(*std::exchange(overlays[i].widget, nullptr), current);
            else next = std::min(next, overlays[i].priority);
        }
        lowestOverlay = next;
    }
    if (lowestOverlay == INT_MAX) overlays.clear();
}

void WidgetManager::DrawOverlay(Widget& widget, int overlayPriority) {
    Graphics graphics(*currentGraphics);
    Point corner = widget.GetAbsolutePosition();
    graphics.Translate(corner.x - mouseDestination.x, corner.y - mouseDestination.y);
    graphics.SetFastStretch(!graphics.mLinearBlend);
    widget.DrawOverlay(graphics, overlayPriority);
}

}
