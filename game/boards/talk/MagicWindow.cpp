#include "game/boards/talk/MagicWindow.h"

#include <algorithm>
#include <utility>

#include "game/boards/talk/BoxStyle.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/MegaScaleEffector.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/graphic/particles/ParticlesWrapper.h"

namespace {

MagicWindow::Look ReadNumbersOver(MagicWindow::Look look, const XmlNode& element) {
    const std::pair<const char*, float*> numbers[] = {
        {"x", &look.x},       {"y", &look.y},         {"min", &look.min},   {"max", &look.max},
        {"time", &look.time}, {"delay", &look.delay}, {"fade", &look.fade}, {"alpha", &look.alpha}};
    for (const auto& [name, number] : numbers)
        if (element.HasAttribute(name)) *number = ReadFloatCoordinate(element, name);
    return look;
}

}

MagicWindow::MagicWindow() = default;
MagicWindow::~MagicWindow() = default;

void MagicWindow::LoadStyle(const XmlNode& element) {
    if (!element.IsValid()) return;
    style.fade = 1;
    style.alpha = 255;
    style = ReadNumbersOver(style, element);
    particles = CreateParticlesFromXml(element, "particles");
    particles->Stop();
}

MagicWindow::Look MagicWindow::ReadLook(const XmlNode& dialog) const {
    Look look = ReadNumbersOver(style, dialog);
    look.picture = dialog.GetString("magic_window");
    return look;
}

void MagicWindow::Open(const Look& look) {
    closed = false;
    closedFor = 0;
    picture = MakeImageGraphic(look.picture);
    if (!picture->GetImage()) picture = nullptr;
    if (particles) {
        particles->KillParticles();
        particles->Stop();
    }
    if (!picture) return;

    picture->SetAlpha(0);
    fadeIn = new graphic::AlphaEffector({look.delay, look.delay + look.fade}, 0, std::clamp(look.alpha, 0.0f, 255.0f));
    picture->AddEffector(fadeIn);
    if (look.time > 0) picture->AddEffector(new graphic::MegaScaleEffector(look.min, look.max, look.time));
    picture->SetCenter(look.x, look.y);
    if (!particles) return;
    particles->MoveTo(look.x, look.y);
    particles->Reset();
    particles->Resume();
}

void MagicWindow::Close() {
    closed = true;
    if (!picture) return;
    picture->RemoveEffector(fadeIn);
    picture->AddEffector(new graphic::AlphaEffector({0, 1}, float(picture->color.alpha), 0));
    if (particles) particles->Stop();
}

bool MagicWindow::IsDone() const {
    const bool waitedTooLong = closedFor > LimitWait(closedFor);  // a file can make its sparks last too long
    return !picture || waitedTooLong || (picture->EffectorsFinished() && (!particles || particles->IsFinished()));
}

void MagicWindow::Update(float seconds) {
    if (!picture) return;
    if (closed) closedFor += seconds;
    picture->Update(seconds);
    if (particles) particles->Update(seconds);
}

void MagicWindow::Draw(Lumo::Graphics& graphics) {
    if (!picture) return;
    picture->Draw(graphics);
    if (particles) particles->Draw(graphics);
}
