#include "game/graphic/characters/Character.h"

#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/ColorizeEffector.h"
#include "game/graphic/effectors/MoveEffector.h"
#include "game/graphic/effectors/ScaleAdvEffector.h"
#include "game/graphic/nodes/EmptyGraphic.h"
#include "game/graphic/nodes/ScaledWhenNeededImageGraphic.h"

using namespace graphic;
using graphic::modifiers::SinDiminish;
using graphic::modifiers::SinExpand;

Character::Character(const std::string& imagePath, float scale) : still(new EmptyGraphic), scale(scale) {
    if (!imagePath.empty()) LoadStill(imagePath);
}

void Character::LoadStill(const std::string& path) { still = CreateImageGraphic(path); }

void Character::Update(float seconds) {
    still->UpdateEffectors(seconds);
    if (inTransition && still->EffectorsFinished()) EndTransition();
}

// Transitions.

void Character::BeginTransition() {
    if (inTransition) return;
    inTransition = true;
    OnTransition(true);
}

void Character::EndTransition() {
    appearing = leaving = false;
    if (!inTransition) return;
    inTransition = false;
    OnTransition(false);
}

void Character::FinishTransition() {
    still->FinishEffectors();
    EndTransition();
}

void Character::ScaleTo(float seconds, float fromX, float toX, float fromY, float toY) {
    still->AddEffector(new ScaleAdvEffector({0, seconds}, fromX, toX, fromY, toY, new SinExpand));
}

void Character::TintTo(const TimeWindow& window, const Color& tint) {
    still->AddEffector(new ColorizeEffector(window, still->color, tint, new SinExpand));
}

void Character::Appear() {
    BeginTransition();
    appearing = true;
    still->FinishEffectors();
    still->ClearEffectors();
    still->SetColor(Color::White);
    float time = appearTime;
    still->AddEffector(new MoveEffector({0, time}, hiddenPos.x, hiddenPos.y, shownPos.x, shownPos.y, new SinDiminish));
    TintTo({time / 2, time}, Color::White);
    still->AddEffector(new ScaleAdvEffector({0, time}, scale / 2, scale, scale / 2, scale, new SinDiminish));
    still->AddEffector(new AlphaEffector({0, time / 2}, 0, 255));
}

void Character::Leave() {
    if (leaving || !IsOnStage()) return;
    BeginTransition();
    leaving = true;
    still->FinishEffectors();
    still->ClearEffectors();
    float time = appearTime;
    still->AddEffector(new MoveEffector({0, time}, shownPos.x, shownPos.y, hiddenPos.x, hiddenPos.y, new SinExpand));
    TintTo({0, time / 4}, Color::White);
    ScaleTo(time, still->scaleX, scale / 2, still->scaleY, scale / 2);
    still->AddEffector(new AlphaEffector({0, time / 2}, 255, 0));
    still->AddEffector(new AlphaEffector({time / 2 - 0.01f, time}, 0, 0));  // keeps it invisible to the end
}

void Character::Activate() {
    still->FinishEffectors();
    if (!IsAtShownPosition()) return;
    BeginTransition();
    ScaleTo(activateTime, inactiveScaleX, 1, inactiveScaleY, 1);
    TintTo({0, activateTime}, Color::White);
}

void Character::Deactivate() {
    if (leaving) return;
    still->FinishEffectors();
    if (!IsOnStage()) return;
    ScaleTo(activateTime, 1, inactiveScaleX, 1, inactiveScaleY);
    TintTo({0, activateTime}, inactiveColor);
}

void Character::FadeIn(float seconds) {
    still->AddEffector(new AlphaEffector({0, seconds}, 0, 255));
    BeginTransition();
    appearing = true;
}

void Character::FadeOut(float seconds) {
    still->AddEffector(new AlphaEffector({0, seconds}, 255, 0));
    BeginTransition();
}

// At once. Running effectors are finished first; otherwise they would move the picture once more.

void Character::ShowNow() {
    still->FinishEffectors();
    still->ClearEffectors();
    still->SetCenter(shownPos.x, shownPos.y);
    still->SetScale(1);
    still->SetColor(Color::White);
    EndTransition();
}

void Character::HideNow() {
    still->FinishEffectors();
    still->SetCenter(hiddenPos.x, hiddenPos.y);
    still->SetAlpha(0);
    still->SetScale(scale * 0.5f);
    EndTransition();
}

void Character::Reset() {
    still->SetScale(1);
    still->SetCenter(hiddenPos.x, hiddenPos.y);
    still->SetAlpha(0);
}

// State.

bool Character::IsAtShownPosition() const {
    FloatPoint distance = SubtractPoints(still->GetPosition(), shownPos);
    return AbsF(distance.x) < 0.1f && AbsF(distance.y) < 0.1f;
}

// Where the place off the screen is the same, only its opacity tells.
bool Character::IsOnStage() const { return IsAtShownPosition() && still->color.alpha > 0; }

FloatPoint Character::GetPivot() const {
    return {float(still->GetWidth()) * 0.5f - still->pivot.x, float(still->GetHeight()) * 0.5f - still->pivot.y};
}
