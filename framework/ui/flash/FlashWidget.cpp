#include "framework/ui/flash/FlashWidget.h"

#include <utility>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/display/Graphics.h"
#include "platform/system/Modules.h"

namespace Lumo {
namespace {

[[maybe_unused]] const bool controlOffered = platform::OfferFlashControl();

platform::Box AsBox(const Rect& rect) { return {rect.x, rect.y, rect.width, rect.height}; }

}

FlashWidget::FlashWidget() {
    hasAlpha = true;
    if (void* create = platform::GetSymbol(platform::LoadModule("flash.ocx"), "CreateControl"))
        control = reinterpret_cast<platform::CreateFlashControl*>(create)(site, sink);
    PauseForInactivity(!gLumoAppBase->active);
}

void FlashWidget::SetQuality(Quality quality) {
    constexpr const char* cNames[] = {"Low", "Medium", "High"};
    if (control) control->SetQuality(cNames[int(quality)]);
}

void FlashWidget::SetPauseWhenInactive(bool on) {
    pauseWhenInactive = on;
    if (!on) PauseForInactivity(false);
}

void FlashWidget::PauseForInactivity(bool on) {
    if (std::exchange(pausedForInactivity, on) != on) on ? PauseAnimation() : UnpauseAnimation();
}

// The film.

bool FlashWidget::StartAnimation(const std::string& file) {
    if (control) {
        control->SetMovie(GetFullPath(file));
        if (pauseCount == 0 && !control->Play()) return false;
    }
    if (manager && isOver) {
        const Point corner = GetAbsolutePosition();
        MouseMove(manager->lastMouseX - corner.x, manager->lastMouseY - corner.y);
    }
    state = pauseCount == 0 ? State::Playing : State::Stopped;
    return true;
}

void FlashWidget::PauseAnimation() {
    const bool isFirst = pauseCount++ == 0;
    if (state == State::Finished) return;
    state = State::Stopped;
    if (isFirst && control) control->StopPlay();
}

void FlashWidget::UnpauseAnimation() {
    if (pauseCount == 0 || --pauseCount > 0 || state == State::Finished) return;
    state = State::Playing;
    if (control) control->Play();
}

void FlashWidget::GotoFrame(int frame) {
    if (!control) return;
    control->GotoFrame(frame);
    control->Play();
}

void FlashWidget::Rewind() {
    if (!control) return;
    control->StopPlay();
    control->Rewind();
}

void FlashWidget::Update() {
    Widget::Update();
    PauseForInactivity(pauseWhenInactive && !gLumoAppBase->active);
    if (pausedForInactivity) return;
    FollowPlace();
    if (control) control->Advance(0.01f);
    if (state == State::Playing && !IsPlaying()) {
        state = State::Finished;
        if (listener) listener->FlashAnimationEnded(id);
    }
    if (invalid) MarkDirty();
}

// Place and picture.

void FlashWidget::Resize(int newX, int newY, int newWidth, int newHeight) {
    Widget::Resize(newX, newY, newWidth, newHeight);
    FollowPlace();
}

Rect FlashWidget::GetAbsoluteRect() const {
    const Point corner = GetAbsolutePosition();
    return {corner.x, corner.y, width, height};
}

// A widget is not told when its parent moves.
void FlashWidget::FollowPlace() {
    if (place == GetAbsoluteRect()) return;
    invalid = place = GetAbsoluteRect();
    image = nullptr;
    if (control) control->SetObjectRect(AsBox(place));
}

void FlashWidget::Invalidate(const Rect& rect) { invalid = invalid ? invalid->Union(rect) : rect; }

void FlashWidget::SystemColorsChanged() {
    Invalidate(GetAbsoluteRect());
    MarkDirty();
}

void FlashWidget::DrawBackground(Graphics& graphics) {
    if (backgroundColor.alpha != 0) {
        graphics.SetColor(backgroundColor);
        graphics.FillRect(0, 0, width, height);
    }
    if (!backgroundImage) return;
    if (backgroundSource.IsEmpty()) graphics.DrawImage(backgroundImage.Get(), 0, 0);
    else graphics.DrawImage(backgroundImage.Get(), 0, 0, backgroundSource);
}

void FlashWidget::Draw(Graphics& graphics) {
    FollowPlace();
    if (place.IsEmpty() || !gLumoAppBase->ddInterface) return;
    if (!image) {
        image = MakeRef<DDImage>(gLumoAppBase->ddInterface.get());
        image->Create(width, height);
        image->SetImageMode(true, true);
    }
    if (const std::optional<Rect> due = std::exchange(invalid, {})) {
        const Rect part = due->Intersection(place);
        if (!part.IsEmpty()) Repaint({part.x - place.x, part.y - place.y, part.width, part.height});
    }
    graphics.DrawImage(image.Get(), 0, 0);
}

void FlashWidget::Repaint(const Rect& part) {
    image->ClearRect(part);
    Graphics graphics(image.Get());
    graphics.ClipRect(part);
    DrawBackground(graphics);
    if (control) control->Draw(image->GetBits(), AsBox(part));
    image->BitsChanged();
}

// Mouse.

void FlashWidget::SendMouse(Mouse event, int mouseX, int mouseY) {
    if (!control) return;
    const Point corner = GetAbsolutePosition();
    control->OnMouse(event, corner.x + mouseX, corner.y + mouseY);
    if (event != Mouse::Move || isOver) SetAppCursor(control->WantsHandCursor() ? 1 : 0);
}

void FlashWidget::MouseMove(int mouseX, int mouseY) { SendMouse(Mouse::Move, mouseX, mouseY); }

void FlashWidget::MouseDown(int mouseX, int mouseY, int button, int) {
    if (button == 0) SendMouse(Mouse::Down, mouseX, mouseY);
}

void FlashWidget::MouseUp(int mouseX, int mouseY, int button, int) {
    if (button == 0) SendMouse(Mouse::Up, mouseX, mouseY);
}

void FlashWidget::MouseDrag(int mouseX, int mouseY) {
    if (manager && manager->IsLeftButtonDown()) SendMouse(Mouse::Drag, mouseX, mouseY);
}

void FlashWidget::MouseLeave() {
    MouseMove(-1, -1);
    SetAppCursor(0);
}

}
