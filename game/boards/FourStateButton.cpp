#include "game/boards/FourStateButton.h"

#include "game/graphic/HoverSound.h"
#include "game/graphic/particles/ParticlesWrapper.h"

namespace {

void PlayEffectSound(const char* name) {
    if (auto* services = graphic::GameServices::Current()) services->PlayEffectSound(name);
}

}

FourStateButton::FourStateButton(int id, Lumo::ButtonListener* listener, const Color& color, const Color& disabledColor)
    : ButtonWidget(id, listener), color(color), disabledColor(disabledColor) {
    SetLabelColor(color);
}

FourStateButton::~FourStateButton() {
    if (parent) parent->RemoveWidget(this);
}

void FourStateButton::PlaceAt(int x, int y) {
    if (normalImage) Resize(x, y, normalImage->GetWidth(), normalImage->GetHeight());
    else Resize(x, y, 0, 0);
}

void FourStateButton::SetLabelColor(const Color& labelColor) {
    for (int index : {LabelColor, HoverLabelColor, DarkEdgeColor, LightEdgeColor}) SetColor(index, labelColor);
}

void FourStateButton::Update() {
    ButtonWidget::Update();
    if (particles) particles->Update(0.01f);
}

void FourStateButton::Draw(Lumo::Graphics& graphics) {
    if (disabled != drawnDisabled) {
        drawnDisabled = disabled;
        SetLabelColor(disabled ? disabledColor : color);
    }
    ButtonWidget::Draw(graphics);
    if (!particles) return;
    graphics.PushState();
    graphics.ClearClipRect();
    particles->Draw(graphics);
    graphics.PopState();
}

void FourStateButton::MouseEnter() {
    ButtonWidget::MouseEnter();
    SetAppCursor(13);
    PlayHoverSound("buttonhover");
}

void FourStateButton::MouseLeave() {
    ButtonWidget::MouseLeave();
    SetAppCursor(0);
}

void FourStateButton::MouseDown(int x, int y, int button, int clickCount) {
    ButtonWidget::MouseDown(x, y, button, clickCount);
    SetAppCursor(14);
    PlayEffectSound("buttonclick");
}

std::unique_ptr<FourStateButton> NewFourStateButton(int id, Lumo::ButtonListener* listener, const ButtonDesc& desc) {
    auto button = std::make_unique<FourStateButton>(id, listener, desc.color, desc.disabledColor);
    button->normalImage = desc.normal;
    button->overImage = desc.hover;
    button->downImage = desc.pressed;
    button->disabledImage = desc.disabled;
    button->SetFont(desc.font.Get());
    button->label = desc.label;
    button->labelOffsetX = desc.labelOffset.x;
    button->labelOffsetY = desc.labelOffset.y;
    return button;
}

std::unique_ptr<FourStateButton> CreateFourStateButton(int id, Lumo::ButtonListener* listener, const ButtonDesc& desc) {
    auto button = NewFourStateButton(id, listener, desc);
    button->PlaceAt(desc.position.x, desc.position.y);
    return button;
}
