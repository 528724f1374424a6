#include "game/minigames/cards/pairs/CardGraphic.h"

#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/GameServices.h"
#include "game/graphic/effectors/MoveEffector.h"
#include "game/graphic/effectors/ScaleAdvEffector.h"
#include "game/graphic/nodes/ImageGraphic.h"

static float ReadCardScale(const XmlNode& element, const char* attribute) {
    const float scale = element.GetFloat(attribute);
    if (scale >= 0.1f && scale <= 10) return scale;
    TellProblem(element, std::string("\"") + attribute + "\" must lie between 0.1 and 10");
    return 1;
}

CardGraphic::CardGraphic(const XmlNode& element, int value, const ParticlesWrapper& selectedModel,
                         const ParticlesWrapper& turnEndModel)
    : face(MakeImageGraphic(element.GetString("face"))),
      back(MakeImageGraphic(element.GetString("back"))),
      flopTime(std::min(5.0f, element.GetFloat("flop_time"))),
      baseScale(ReadCardScale(element, "initial_scale")),
      selectedScale(ReadCardScale(element, "selected_scale")),
      value(value),
      selectedParticles(selectedModel.Clone()),
      turnEndParticles(turnEndModel.Clone()) {
    StopParticles();
    SetFaceUp(false);
}

void CardGraphic::SetPosition(FloatPoint position) {
    for (const auto& side : {face, back}) side->SetCenter(position.x, position.y);
    selectedParticles->MoveTo(position.x, position.y);
    turnEndParticles->MoveTo(position.x, position.y);
}

Rect CardGraphic::GetRestingRect(Point position) const {
    const float width = float(face->GetWidth()) * baseScale, height = float(face->GetHeight()) * baseScale;
    return {float(position.x) - width / 2, float(position.y) - height / 2, width, height};
}

// Moves both sides, since the card may turn on the way.
void CardGraphic::MoveTo(FloatPoint target, float seconds, const Lumo::Ref<graphic::modifiers::BaseModifier>& curve) {
    const FloatPoint from = GetPosition();
    for (const auto& side : {face, back})
        side->AddEffector(new graphic::MoveEffector({0, seconds}, from.x, from.y, target.x, target.y, curve));
}

void CardGraphic::SetFaceUp(bool up) {
    faceUp = up;
    for (const auto& side : {face, back}) side->SetScale(baseScale);
}

void CardGraphic::Flip(float delay) {
    using namespace graphic;
    const float middle = delay + flopTime / 2, sliver = 0.1f, stretched = 1.3f * baseScale;
    narrowing =
        new ScaleAdvEffector({delay, middle}, baseScale, sliver, baseScale, stretched, new modifiers::SinExpand);
    widening = new ScaleAdvEffector({middle, delay + flopTime}, sliver, baseScale, stretched, baseScale,
                                    new modifiers::SinDiminish);
    GetShown().AddEffector(narrowing);
    GetHidden().AddEffector(widening);
}

void CardGraphic::TurnTo(bool up) {
    if (up == (faceUp != bool(narrowing))) return;
    if (narrowing) FinishAnimations();
    Flip(0);
}

void CardGraphic::SetSelected(bool on) {
    if (selected == on) return;
    selected = on;
    selectedParticles->Reset();
    if (!on) selectedParticles->Stop();
    for (const auto& side : {face, back}) side->FinishEffectors();
    UpdateTurn();
    const float from = on ? baseScale : selectedScale, to = on ? selectedScale : baseScale;
    GetShown().AddEffector(
        new graphic::ScaleAdvEffector({0, 0.1f}, from, to, from, to, new graphic::modifiers::SinExpand));
    if (auto* services = graphic::GameServices::Current()) services->PlayEffectSound("select");
}

void CardGraphic::UpdateTurn() {
    if (narrowing && narrowing->IsFinished()) {
        narrowing = nullptr;
        SetFaceUp(!faceUp);
    }
    if (widening && widening->IsFinished()) {
        widening = nullptr;
        turnEndParticles->Reset();
    }
}

void CardGraphic::Update(float seconds) {
    UpdateTurn();
    for (const auto& side : {face, back}) side->Update(seconds);
    SetPosition(GetPosition());
    selectedParticles->Update(seconds);
    turnEndParticles->Update(seconds);
}

void CardGraphic::Draw(Lumo::Graphics& graphics) const {
    selectedParticles->Draw(graphics);
    GetShown().Draw(graphics);
    turnEndParticles->Draw(graphics);
}

bool CardGraphic::IsIdle() const {
    return !narrowing && !widening && face->EffectorsFinished() && back->EffectorsFinished();
}

void CardGraphic::FinishAnimations() {
    while (!IsIdle()) Update(cStepSeconds);
}

void CardGraphic::StopParticles() {
    for (ParticlesWrapper* particles : {selectedParticles.get(), turnEndParticles.get()}) {
        particles->KillParticles();
        particles->Stop();
    }
}
