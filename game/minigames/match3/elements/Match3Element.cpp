#include "game/minigames/match3/elements/Match3Element.h"

#include "game/minigames/match3/keys/KeyPiece.h"

namespace GameMatch3 {

Match3Element::Match3Element(const std::string& type, const Match3Drawer& images)
    : type(type),
      look(images.GetRecord(type)),
      picture(new graphic::SharedImageGraphic(look.normal)),
      shadow(new graphic::SharedImageGraphic(look.shadow)) {}

void Match3Element::SetPosition(FloatPoint centre) {
    picture->SetCenter(centre.x, centre.y);
    shadow->SetCenter(centre.x, centre.y);
    if (keyPiece) keyPiece->SetCenter(centre);
    if (particles) particles->MoveTo(centre.x, centre.y);
}

void Match3Element::SetAlpha(int alpha) {
    picture->SetAlpha(alpha);
    shadow->SetAlpha(alpha);
}

void Match3Element::SetKeyPiece(KeyPiece* piece) {
    keyPiece = piece;
    picture->image = piece ? look.empty : look.normal;
    SetPosition(GetPosition());
}

void Match3Element::AttachParticles(std::unique_ptr<ParticlesWrapper> newParticles) {
    particles = std::move(newParticles);
    SetPosition(GetPosition());
}

void Match3Element::StopParticles() {
    if (particles) particles->Stop();
}

void Match3Element::Update(float seconds) {
    if (particles && particles->IsFinished()) particles.reset();
    if (particles) particles->Update(seconds);
    if (keyPiece) keyPiece->Update(seconds);
}

void Match3Element::Draw(Lumo::Graphics& graphics) {
    if (keyPiece && keyPiece->IsSettled()) keyPiece->Draw(graphics);
    DrawParticles(graphics);
    DrawPicture(graphics);
    if (keyPiece) keyPiece->DrawOverlay(graphics);
}

void Match3Element::DrawParticles(Lumo::Graphics& graphics) const {
    if (particles) particles->Draw(graphics);
}

void Match3Element::DrawPicture(Lumo::Graphics& graphics) {
    shadow->Draw(graphics);
    picture->Draw(graphics);
}

}
