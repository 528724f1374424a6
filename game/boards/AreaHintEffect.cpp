#include "game/boards/AreaHintEffect.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/graphic/pictures/RenderTarget.h"

static constexpr graphic::TimeWindow cVeilFade{0, 0.5f};

AreaHintEffect::AreaHintEffect(int screenWidth, int screenHeight, float duration, std::function<void()> onHidden)
    : screen(0, 0, screenWidth, screenHeight),
      duration(duration),
      onHidden(std::move(onHidden)),
      particles("ps/general_hint.ps"),
      mask(LoadAppImageDefault("interface/tooltip_mask")),
      veil(new graphic::SharedImageGraphic(nullptr)) {
    particles.Stop();
    veil->SetAlpha(0);
}

void AreaHintEffect::Show() {
    shown = true;
    age = 0;
    for (ParticleEmitter& emitter : particles.system.emitters) emitter.ClearSpawnPoints();
    for (const Rect& hole : holes) {
        const Rect seen = hole.Intersection(screen);
        if (!seen.IsEmpty()) particles.AddRectOutlinePoints(seen.x, seen.y, seen.width, seen.height);
    }
    particles.Resume();
    PaintVeil();
    veil->SetEffector(new graphic::AlphaEffector(cVeilFade, float(veil->color.alpha), 255));
}

void AreaHintEffect::PaintVeil() {
    constexpr uint32_t shade = 0x77000000, clear = 0;
    const RenderTarget target = RenderTarget::Create(screen.width, screen.height);
    uint32_t* pixels = target.image->GetBits();
    std::fill_n(pixels, screen.width * screen.height, shade);
    for (const Rect& hole : holes) {
        const Rect seen = hole.Intersection(screen);
        for (int row = seen.y; row < seen.y + seen.height; ++row)
            std::fill_n(pixels + row * screen.width + seen.x, seen.width, clear);
    }
    target.image->BitsChanged();
    for (const Rect& hole : holes)
        if (mask && !hole.Intersection(screen).IsEmpty())
            target.context->DrawImageStretched(mask.Get(), hole.x, hole.y, hole.width, hole.height);
    veil->image = target.image;
    veil->SetTopLeft(0, 0);
}

void AreaHintEffect::Hide() {
    if (!shown) return;
    shown = false;
    particles.Stop();
    veil->SetEffector(new graphic::AlphaEffector(cVeilFade, float(veil->color.alpha), 0));
    if (onHidden) onHidden();
}

void AreaHintEffect::Update(float seconds) {
    if (shown && (age += seconds) > duration) Hide();
    particles.Update(seconds);
    veil->UpdateEffectors(seconds);
}

void AreaHintEffect::Draw(Lumo::Graphics& graphics) {
    if (veil->color.alpha > 0) veil->Draw(graphics);
    particles.Draw(graphics);
}

Rect AreaHintEffect::RandomizeHintArea(const Rect& target, int minimum) const {
    auto widen = [minimum](int& start, int& size, int space) {
        start += RandomBelow(100) - 200;
        size += 300;
        const int growth = std::max(minimum - size, 0) / 2;
        size += 2 * growth;
        start = std::min(std::max(start - growth, 0), space - size);
    };
    Rect area = target;
    widen(area.x, area.width, screen.width);
    widen(area.y, area.height, screen.height);
    return area;
}
