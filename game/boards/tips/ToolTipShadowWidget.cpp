#include "game/boards/tips/ToolTipShadowWidget.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "framework/app/xml/XmlFile.h"
#include "framework/display/images/MemoryImage.h"
#include "game/boards/talk/DialogSequence.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"

namespace {

SelectionMaskDrawer LoadSpotMask(const XmlNode& spotlight) {
    return {spotlight.GetString("image"), ReadCoordinate(spotlight, "real_w"), ReadCoordinate(spotlight, "real_h")};
}

}

ToolTipShadowWidget::ToolTipShadowWidget(Lumo::Widget& owner, XmlFile& style)
    : owner(owner), mask(LoadSpotMask(style.GetChild("spotlight"))) {
    hasAlpha = true;
    const XmlNode spotlight = style.GetChild("spotlight");
    const auto readScale = [&](const char* name) { return std::clamp(spotlight.GetFloat(name), 0.0f, 4.0f); };
    animTime = LimitWait(spotlight.GetFloat("anim_time"));
    pulseTime = spotlight.GetFloat("pulse_time");
    pulseScale = readScale("pulse_scale");
    particlePulseScale = readScale("particle_pulse_scale");
    if (auto* picture = dynamic_cast<Lumo::MemoryImage*>(mask.image.Get())) {
        const uint32_t pixel = picture->GetBits()[0];
        shade = Color(pixel >> 16 & 255, pixel >> 8 & 255, pixel & 255, pixel >> 24);
    }
    clickAnywhere = LoadClickAnywhere(style.GetChild("click_anywhere"));
    highlight.Load(style.GetChild("particles_highlight"));
}

void ToolTipShadowWidget::SetSpot(const Rect& spot) {
    previous = GetCurrentSpot();
    target = spot;
    clock = 0;
    highlight.particles->KillParticles();
    highlight.particles->Stop();
}

void ToolTipShadowWidget::SetFullScreen(const Rect& spot) {
    SetSpot(spot);
    if (!parent) previous = Rect(0, 0, width, height);
}

Rect ToolTipShadowWidget::GetCurrentSpot() const {
    if (!IsMoving()) return ScaleRectAboutCenter(target, GetPulseScale(), GetPulseScale());
    const float eased = 1 - std::cos(clock / animTime * std::numbers::pi_v<float> / 2);
    const auto between = [eased](int from, int to) { return Lerp(float(from), float(to), eased); };
    return {between(previous.x, target.x), between(previous.y, target.y), between(previous.width, target.width),
            between(previous.height, target.height)};
}

float ToolTipShadowWidget::GetPulseScale() const {
    if (!(pulseTime >= 0.01f)) return 1;
    const float thereAndBack = std::fmod((clock - animTime) / pulseTime, 2.0f);
    return Lerp(pulseScale, 1, AbsF(thereAndBack - 1));
}

void ToolTipShadowWidget::Update() {
    Widget::Update();
    clock += 0.01f;
    if (!owner.parent && !IsMoving()) return parent->RemoveWidget(this);
    if (!IsMoving() && highlight.particles->IsStopped()) {
        const float scale = particlePulseScale * pulseScale;
        highlight.SetRect(ScaleRectAboutCenter(target, scale, scale));
    }
    highlight.particles->Update(0.01f);
    MarkDirty();
}

void ToolTipShadowWidget::ShadeAround(Lumo::Graphics& graphics, const Rect& lit) const {
    const int right = lit.x + lit.width, bottom = lit.y + lit.height;
    graphics.SetColor(shade);
    for (const Rect& band : {Rect(0, 0, width, lit.y), Rect(0, bottom, width, height - bottom),
                             Rect(0, lit.y, lit.x, lit.height), Rect(right, lit.y, width - right, lit.height)})
        if (!band.IsEmpty()) graphics.FillRect(band);
}

void ToolTipShadowWidget::Draw(Lumo::Graphics& graphics) {
    const Rect spot = GetCurrentSpot();
    ShadeAround(graphics, spot.IsEmpty() ? Rect() : mask.GetCovered(spot));
    if (!spot.IsEmpty()) mask.Draw(graphics, spot);
    highlight.particles->Draw(graphics);
    clickAnywhere->Draw(graphics);
}
