#include "game/boards/panels/InterfaceNumber.h"

#include "framework/app/xml/XmlFile.h"
#include "game/boards/panels/NumberColor.h"
#include "game/graphic/effectors/Swell.h"
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"
#include "game/graphic/text/ScaledImageText.h"
#include "game/shell/BaseApp.h"

InterfaceNumber::InterfaceNumber(BaseApp& app)
    : text(new graphic::ScaledImageText(app.FontTable->Get(Fonts::Numbers).font)) {
    text->SetColor(cNumberColor);
    SetValue(0);
    XmlFile look("interface/interface_number.xml");
    if (look.HasChild("Particles")) burst = LoadAutoStopParticles(look.GetChild("Particles"));
    StopBurst();
}

void InterfaceNumber::Pulse() {
    text->SetEffector(graphic::Swell({0, 0.6f}, 3, 1));
    if (burst) burst->Reset();
}

void InterfaceNumber::Bump() {
    text->SetEffector(graphic::Swell({0, 0.3f}, 1, 2));
    text->AddEffector(graphic::Swell({0.3f, 0.6f}, 2, 1));
}

void InterfaceNumber::StopBurst() {
    if (!burst) return;
    burst->KillParticles();
    burst->Stop();
}

void InterfaceNumber::Update(float seconds) {
    text->UpdateEffectors(seconds);
    if (burst) burst->Update(seconds);
}

void InterfaceNumber::SetCenter(Point center) {
    text->SetCenter(float(center.x), float(center.y));
    if (burst) MoveParticlesTo(*burst, center.x, center.y);
}

void InterfaceNumber::Draw(Lumo::Graphics& graphics) {
    if (burst) burst->Draw(graphics);
    text->Draw(graphics);
}
