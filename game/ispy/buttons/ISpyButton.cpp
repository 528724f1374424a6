#include "game/ispy/buttons/ISpyButton.h"

#include <utility>

#include "framework/app/LumoAppBase.h"
#include "game/graphic/GameCursor.h"
#include "game/graphic/HoverSound.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneSound.h"

ISpyButton::ISpyButton(Lumo::ButtonListener* listener, const XmlNode& element, ispy::Level& scene, bool show)
    : id(element.GetInt("id")), listener(listener) {
    constexpr const char* layerNames[] = {"layer", "hover", "pressed", "disabled"};
    for (size_t state = 0; state < layers.size(); ++state) {
        if (*element.GetString(layerNames[state])) layers[state] = scene.RequireLayer(element, layerNames[state]);
        if (layers[state]) layers[state]->ownerButton = this;
    }
    if (element.HasAttribute("sound_pressed")) pressSound = element.GetString("sound_pressed");
    if (element.HasAttribute("sound_hover")) hoverSound = element.GetString("sound_hover");
    if (element.HasChild("Text")) {
        caption = std::make_unique<ispy::ISpyLayerTextEffect>(element.GetChild("Text"));
        caption->PlaceOnLayer(GetLayer());
    }
    if (show) HideLayers();
}

// Mouse.

bool ISpyButton::HitTest(int x, int y) const { return !disabled && currentLayer && currentLayer->HitTest(x, y); }

bool ISpyButton::CanBeClickedAt(int x, int y) const {
    const auto isThere = [&](State state) { return !layers[state] || layers[state]->GetRect().Contains(x, y); };
    return HitTest(x, y) && isThere(State::Over) && isThere(State::Pressed);
}

bool ISpyButton::MouseMove(int x, int y) {
    if (disabled) return false;
    const bool wasHovering = std::exchange(hovering, HitTest(x, y));
    RefreshImage();
    if (hovering != wasHovering) hovering ? MouseEnter() : MouseLeave();
    if (hovering) gLumoAppBase->SetCursor(CursorHand);
    return hovering;
}

void ISpyButton::MouseEnter() { PlayHoverSound(hoverSound); }

void ISpyButton::MouseLeave() {
    if (disabled) return;
    hovering = false;
    RefreshImage();
    gLumoAppBase->SetCursor(CursorPointer);
}

void ISpyButton::MouseDown(int, int, int clickCode) {
    if (!hovering || IsPressed()) return;
    pressKind = KindOf(clickCode);
    RefreshImage();
    ispy::PlaySceneSound(pressSound);
    if (listener) listener->ButtonPressed(id);
}

// The listener is called last: it may close the screen.
void ISpyButton::MouseUp(int, int, int clickCode) {
    const bool isClick = std::exchange(pressKind, NoPress) == KindOf(clickCode) && hovering;
    RefreshImage();
    if (isClick && listener) listener->ButtonReleased(id);
}

void ISpyButton::SetDisabled(bool disable) {
    if (std::exchange(disabled, disable) == disable) return;
    hovering = false;
    pressKind = NoPress;
    RefreshImage();
}

// Looks.

void ISpyButton::SetText(const std::string& text) {
    if (caption) caption->SetText(text);
}

void ISpyButton::HideLayers() {
    for (ispy::Layer* layer : layers)
        if (layer && layer != currentLayer) layer->visible = false;
    RefreshImage();
}

ISpyButton::State ISpyButton::GetState() const {
    if (disabled) return State::Disabled;
    if (IsPressed()) return State::Pressed;
    return hovering && layers[State::Over] ? State::Over : State::Normal;
}

void ISpyButton::RefreshImage() {
    ispy::Layer* next = layers[GetState()];
    if (!next || next == currentLayer) return;
    if (currentLayer) currentLayer->visible = false;
    currentLayer = next;
    next->visible = true;
    if (caption) caption->SetLayer(next, GetState());
}
