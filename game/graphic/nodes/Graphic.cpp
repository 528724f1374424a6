#include "game/graphic/nodes/Graphic.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "framework/app/basics/TextUtils.h"
#include "game/graphic/Numbers.h"

namespace graphic {

namespace {

constexpr float Turn = 2 * std::numbers::pi_v<float>;
constexpr float LeastVisible = 0.0001f;  // smaller turns and scalings are ignored

}

Graphic::~Graphic() { ClearEffectors(); }

// Place.

void Graphic::MoveCenterTo(FloatPoint place) {
    moved = AddPoints(moved, SubtractPoints(place, center));
    center = place;
}

void Graphic::SetCenter(float x, float y) {
    MoveCenterTo({x, y});
    UpdateTopLeft();
}

void Graphic::SetTopLeft(float x, float y) {
    topLeft = {x, y};
    MoveCenterTo({x + float(GetWidth()) * scaleX * 0.5f, y + float(GetHeight()) * scaleY * 0.5f});
}

FloatPoint Graphic::GetPosition() const { return AddPoints(center, offset); }

FloatPoint Graphic::GetMiddle() const {
    return IsTransformed() ? GetTransform().GetMatrix().TransformPoint(0, 0) : GetPosition();
}

FloatPoint Graphic::GetTopLeft() const { return AddPoints(topLeft, offset); }

Rect Graphic::GetRect() const {
    FloatPoint corner = GetTopLeft();
    return {corner.x, corner.y, float(GetWidth()) * scaleX, float(GetHeight()) * scaleY};
}

void Graphic::UpdateTopLeft() {
    topLeft = {center.x - float(GetWidth()) * scaleX * 0.5f, center.y - float(GetHeight()) * scaleY * 0.5f};
}

void Graphic::CopyPlacement(const Graphic& source) {
    center = source.GetPosition();
    scaleX = source.scaleX;
    scaleY = source.scaleY;
    angle = source.angle;
    color.alpha = source.color.alpha;
    UpdateTopLeft();
}

void Graphic::CopyTo(Graphic& destination) {
    if (&destination == this) return;
    destination.topLeft = topLeft;
    destination.center = center;
    destination.angle = angle;
    destination.pivot = pivot;
    destination.color = color;
    destination.scaleX = scaleX;
    destination.scaleY = scaleY;
    destination.swell = swell;
    destination.offset = offset;
    destination.ClearEffectors();
    destination.effectors.swap(effectors);
    for (const auto& effector : destination.effectors) effector->ReplaceTarget(this, &destination);
}

// Size and turn.

void Graphic::SetScale(float scale) {
    SetScaleX(scale);
    SetScaleY(scale);
}

void Graphic::SetScaleX(float scale) {
    scaleX = scale;
    UpdateTopLeft();
}

void Graphic::SetScaleY(float scale) {
    scaleY = scale;
    UpdateTopLeft();
}

void Graphic::SetAngle(float radians) {
    angle = std::isfinite(radians) ? std::fmod(radians, Turn) : 0;
    if (angle < 0) angle += Turn;
    if (angle >= Turn) angle = 0;  // a hair below 0 rounds up to a whole turn
}

void Graphic::SetPivotFromCenter(float x, float y) {
    pivot = {float(GetWidth()) * 0.5f - x, float(GetHeight()) * 0.5f - y};
}

bool Graphic::IsScaled() const { return AbsF(scaleX - 1) >= LeastVisible || AbsF(scaleY - 1) >= LeastVisible; }

bool Graphic::IsTransformed() const { return IsScaled() || AbsF(angle) >= LeastVisible; }

Transform2D Graphic::GetTransformAt(float x, float y) const {
    Transform2D transform;
    transform.Translate(pivot.x / swell + x, pivot.y / swell + y);
    transform.Scale(scaleX, scaleY);
    transform.RotateRad(angle);
    FloatPoint place = SubtractPoints(GetPosition(), pivot);
    transform.Translate(place.x, place.y);
    return transform;
}

// Effectors.

void Graphic::AddEffector(const Lumo::Ref<Effector>& effector) {
    if (!effector) return;
    Lumo::Ref<Effector> kept = effector;  // the handle may be in a list that the effector changes
    kept->SetTarget(this);
    effectors.push_back(kept);
    kept->Process();
}

void Graphic::SetEffector(const Lumo::Ref<Effector>& effector) {
    Lumo::Ref<Effector> kept = effector;
    ClearEffectors();
    AddEffector(kept);
}

void Graphic::RemoveEffector(const Lumo::Ref<Effector>& effector) {
    auto found = std::find(effectors.begin(), effectors.end(), effector);
    if (found == effectors.end()) return;
    Lumo::Ref<Effector> kept = *found;
    effectors.erase(found);
    kept->ReplaceTarget(this, nullptr);
}

void Graphic::ClearEffectors() {
    for (const auto& effector : effectors) effector->ReplaceTarget(this, nullptr);
    effectors.clear();
}

void Graphic::UpdateEffectors(float seconds) {
    // By index, and with a second handle: an effector may change the list while it acts.
    for (size_t i = 0; i < effectors.size(); ++i) {
        Lumo::Ref<Effector> effector = effectors[i];
        effector->Update(seconds);
    }
    std::erase_if(effectors, [this](const Lumo::Ref<Effector>& effector) {
        if (!effector->IsFinished()) return false;
        effector->ReplaceTarget(this, nullptr);
        return true;
    });
}

bool Graphic::EffectorsFinished() const {
    return std::all_of(effectors.begin(), effectors.end(), [](const Lumo::Ref<Effector>& effector) {
        return effector->window.endless || effector->IsFinished();
    });
}

void Graphic::FinishEffectors() {
    // The steps grow a little, so that a window of days ends too.
    for (float step = 0.01f; !EffectorsFinished(); step *= 1.0001f) UpdateEffectors(step);
}

// Text.

void Graphic::SetTextW(const std::wstring& text) { SetText(WideToUtf8(text)); }

std::wstring Graphic::GetTextW() const { return Utf8ToWide(GetText()); }

}
