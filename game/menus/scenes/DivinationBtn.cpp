#include "game/menus/scenes/DivinationBtn.h"

#include "game/graphic/effectors/MegaScaleEffector.h"
#include "game/ispy/Level.h"

DivinationBtn::DivinationBtn(BaseApp& app, Lumo::ButtonListener* listener, const XmlNode& element, ispy::Level& scene,
                             DescriptionList& roomDescription)
    : ISpyButton(listener, element.GetChild("Button"), scene),
      levelName(element.GetString("level")),
      divinationId(element.GetString("id")),
      checkId(element.GetString("check_id")),
      roomDescription(roomDescription) {
    descriptions.Load(app, element);
    if (*element.GetString("scale")) scaleLayer = scene.RequireLayer(element, "scale");
    if (!*element.GetString("particles") || !GetLayer()) return;
    particles = std::make_unique<ParticlesWrapper>(element.GetString("particles"));
    particles->MoveTo(GetLayer()->GetPosition().x, GetLayer()->GetPosition().y);
    particles->KillParticles();
    particles->Stop();
}

void DivinationBtn::MouseEnter() {
    descriptions.FadeItems(true);
    roomDescription.FadeItems(false);
    if (particles) particles->Resume();
    if (scaleLayer) scaleLayer->graphic->SetEffector(new graphic::MegaScaleEffector(1, 1.2f, 0.5f));
    ISpyButton::MouseEnter();
}

void DivinationBtn::MouseLeave() {
    descriptions.FadeItems(false);
    roomDescription.FadeItems(true);
    if (particles) {
        particles->KillParticles();
        particles->Stop();
    }
    if (scaleLayer) {
        scaleLayer->graphic->ClearEffectors();
        scaleLayer->graphic->SetScale(1);
    }
    ISpyButton::MouseLeave();
}

void DivinationBtn::Update(float seconds) {
    if (particles) particles->Update(seconds);
    descriptions.Update(seconds);
}

void DivinationBtn::Draw(Lumo::Graphics& graphics) const {
    if (particles) particles->Draw(graphics);
    descriptions.Draw(graphics);
}
