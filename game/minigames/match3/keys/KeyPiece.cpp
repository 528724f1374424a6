#include "game/minigames/match3/keys/KeyPiece.h"

#include "game/graphic/GameServices.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/ScaleAdvEffector.h"
#include "game/graphic/effectors/ScaleEffector.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/minigames/match3/keys/ArcMoveVerticalEffector.h"

namespace GameMatch3 {

KeyPiece::KeyPiece(const XmlNode& node, const Look& look)
    : look(look),
      picture(MakeImageGraphic(node.GetString("path"))),
      place(ReadXmlFloatPair(node.GetChild("endpos"), "x", "y")) {
    picture->SetScale(look.scale);
}

void KeyPiece::Spawn() {
    state = State::Placed;
    if (auto* services = graphic::GameServices::Current()) services->PlayEffectSound("object_spawn");
    picture->AddEffector(new graphic::AlphaEffector({0, 0.5f}, 0, 255));
    picture->AddEffector(new graphic::ScaleEffector({0, 1}, look.appearScale, look.scale));
}

void KeyPiece::ReturnToPool() {
    state = State::InPool;
    particles.reset();
    picture->ClearEffectors();
}

void KeyPiece::Fly(float turnX) {
    using namespace graphic;
    state = State::Collected;
    particles.reset();
    picture->SetAlpha(255);
    const FloatPoint half{0.5f * float(picture->GetWidth()), 0.5f * float(picture->GetHeight())};
    picture->SetEffector(new ArcMoveVerticalEffector({0, 2}, picture->GetPosition(), AddPoints(place, half), turnX,
                                                     new modifiers::SinExpand));
    constexpr float largest = 1.5f;
    const float small = look.scale;
    picture->AddEffector(new ScaleAdvEffector({0, 1}, small, largest, small, largest, new modifiers::FullArc));
    picture->AddEffector(new ScaleAdvEffector({1, 2}, largest, 1, largest, 1, new modifiers::FullArc));
}

void KeyPiece::SetParticles(std::unique_ptr<ParticlesWrapper> newParticles) {
    particles = std::move(newParticles);
    MoveParticles();
}

void KeyPiece::MoveParticles() {
    if (particles) particles->MoveTo(picture->GetPosition().x, picture->GetPosition().y);
}

void KeyPiece::Update(float seconds) {
    picture->UpdateEffectors(seconds);
    if (state == State::Collected && IsSettled()) {
        picture->SetTopLeft(place.x, place.y);
        if (particles) particles->Stop();
    }
    MoveParticles();
    if (particles) particles->Update(seconds);
}

void KeyPiece::Draw(Lumo::Graphics& graphics) {
    if (particles) particles->Draw(graphics);
    picture->Draw(graphics);
}

void KeyPiece::DrawOverlay(Lumo::Graphics& graphics) {
    look.shadow->SetCenter(picture->GetPosition().x, picture->GetPosition().y);
    look.shadow->Draw(graphics);
    if (!IsSettled()) Draw(graphics);
}

}
