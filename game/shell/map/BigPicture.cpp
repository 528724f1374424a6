#include "game/shell/map/BigPicture.h"

#include "game/graphic/effectors/AlphaEffector.h"
#include "game/shell/levels/TrickTypes.h"
#include "game/shell/map/MapReaders.h"

namespace levelmap {

BigPicture::BigPicture(BaseApp& app, const XmlNode& element, const Progress& progress)
    : app(app),
      progress(progress),
      center(ReadPlace(element)),
      namePlace(ReadPlace(element.GetChild("BigPicLevelName"))),
      name(ReadLabel(app, element.GetChild("BigPicLevelName"))),
      hoverParticles(CreateParticlesFromXml(element.GetChild("on_hover_particles"), "path")),
      locked(ReadState(element.GetChild("locked_level"))),
      completed(ReadState(element.GetChild("completed_level"))) {
    hoverParticles->MoveTo(center.x, center.y);
    hoverParticles->Stop();
}

BigPicture::State BigPicture::ReadState(const XmlNode& element) const {
    const std::string text = ReadLocalizedAttribute(*app.TextTable, element, "text");
    return {ReadWords(app, element, ReadXmlRect(element, "x", "y", "w", "h"), text),
            ReadColorAttribute(element, "pic_color")};
}

const BigPicture::State* BigPicture::GetState() const {
    if (progress.IsLevelLocked(*shown)) return &locked;
    return !clueMode && progress.IsLevelChainCompleted(shown->name) ? &completed : nullptr;
}

void BigPicture::SetLevel(const LevelDesc& page) {
    if (&page == shown) return;
    previous = std::exchange(shown, &page);
    name->SetText(FindOrKey(app.LevelNameTable, page.name));
    name->SetTopLeft(namePlace.x, namePlace.y);
    if (previous) previous->bigPicture->SetEffector(new graphic::AlphaEffector({0, 1}, 255, 0));
    SetClueMode(clueMode);
    page.bigPicture->SetCenter(center.x, center.y);
    page.bigPicture->SetEffector(new graphic::AlphaEffector({0, 1}, 0, 255));
}

void BigPicture::SetClueMode(bool on) {
    clueMode = on;
    if (shown) shown->bigPicture->SetColor(GetState() ? GetState()->tint : Color::White);
}

bool BigPicture::IsClickable(Point point) const {
    return shown && !clueMode && GetState() != &locked && shown->bigPicture->GetRect().Contains(point.x, point.y);
}

bool BigPicture::StartsAnew() const { return GetState() == &completed && IsTrickType(shown->type); }

void BigPicture::Hover(Point point) {
    IsClickable(point) && !StartsAnew() ? hoverParticles->Resume() : hoverParticles->Stop();
}

void BigPicture::Update(float seconds) {
    for (const LevelDesc* page : {previous, shown})
        if (page) page->bigPicture->Update(seconds);
    hoverParticles->Update(seconds);
}

void BigPicture::Draw(Lumo::Graphics& graphics) {
    if (!shown) return;
    if (previous && previous->bigPicture->color.alpha > 0) previous->bigPicture->Draw(graphics);
    shown->bigPicture->Draw(graphics);
    name->Draw(graphics);
    if (clueMode) return;
    hoverParticles->Draw(graphics);
    if (GetState()) GetState()->words.Draw(graphics);
}

}
