#include "game/search/charge/Liquid.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"

Liquid::Liquid(const XmlNode& flask)
    : full(LoadAppImageDefault(flask.GetChild("Mana").GetString("path"))),
      place(ReadXmlIntPair(flask.GetChild("Mana"), "x", "y")) {
    const XmlNode element = flask.GetChild("Particles");
    emptyRow = ReadCoordinate(element, "min");
    fullRow = ReadCoordinate(element, "max");
    snapThreshold = element.GetFloat("threshold");
    speed = std::max(element.GetFloat("speed"), 0.0f);
    bubbles = CreateParticlesFromXml(element, "bubbles");
    MoveParticlesTo(*bubbles, ReadCoordinate(element, "x"), ReadCoordinate(element, "y"));
    surface = CreateParticlesFromXml(element, "level");
    picture = RenderTarget::Create(GetRect().width, GetRect().height);
    surfacePicture = RenderTarget::Create(GetRect().width, GetRect().height);
}

Rect Liquid::GetRect() const { return {place.x, place.y, full ? full->GetWidth() : 0, full ? full->GetHeight() : 0}; }

void Liquid::Update(float seconds, float share) {
    bubbles->Update(seconds);
    surface->Update(seconds * 0.1f);
    const float gap = share - shown.value_or(share), step = speed * seconds;
    shown = AbsF(gap) > snapThreshold ? share - gap + std::clamp(gap, -step, step) : share;
}

void Liquid::Draw(Lumo::Graphics& graphics) {
    if (!full || !shown) return;
    Compose();
    graphics.DrawImage(picture.image.Get(), place.x, place.y);
}

void Liquid::Compose() {
    const int width = full->GetWidth(), height = full->GetHeight(),
              line = int(Lerp(float(emptyRow), float(fullRow), *shown));
    picture.image->Clear();
    picture.context->DrawImage(full.Get(), 0, 0);
    bubbles->Draw(*picture.context);
    std::fill_n(picture.image->GetBits(), std::clamp(line, 0, height) * width, 0);
    picture.image->BitsChanged();

    surfacePicture.image->Clear();
    MoveParticlesTo(*surface, width / 2, line);
    surface->Draw(*surfacePicture.context);
    picture.context->DrawImage(surfacePicture.image.Get(), 0, 0);

    // Nothing shows outside the glass.
    const uint32_t* shape = full->GetBits();
    uint32_t* pixels = picture.image->GetBits();
    for (int i = 0; i < width * height; ++i)
        pixels[i] = ((pixels[i] >> 24) * (shape[i] >> 24) >> 8) << 24 | (pixels[i] & 0xFFFFFF);
    picture.image->BitsChanged();
}
