#include "game/minigames/cards/fortunes/FortuneRoom.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/shell/BaseApp.h"

static Rect ReadLockTextRect(const XmlNode& element) {
    return ReadXmlRect(element, "textX", "textY", "textWidth", "textHeight");
}

FortuneRoom::FortuneRoom(BaseApp& app, XmlFile& level, const EffectTemplates& templates)
    : back(level.GetChild("Room_back")),
      frame(level.GetChild("Room_frame")),
      scroll(level.GetChild("Room_scroll")),
      hand(level.GetChild("Room_hand"), {265, 185}),
      description(app, level.GetChild("Locks").GetChild("Font")),
      changeParticles(LoadAutoStopParticles(level.GetChild("Locks").GetChild("ChangeParticles"))) {
    templates.AddRealEffects(level.GetChild("RealEffects"), effects);
    LoadLocks(app, level.GetChild("Locks"), templates);
    LoadShakers(level.GetChild("Shakers"));
    const Rect page = ReadLockTextRect(level.GetChild("Locks").GetChild("DefaultText"));
    MoveParticlesTo(*changeParticles, page.x + page.width / 2, page.y + page.height / 2);
    changeParticles->Stop();
}

void FortuneRoom::LoadLocks(BaseApp& app, const XmlNode& element, const EffectTemplates& templates) {
    XmlNode lock = element.GetChild("Lock");
    for (const FortunePlaceInfo& place : cFortunePlaces) {
        if (!lock.IsValid()) return TellProblem(element, "the room has three places, each with a \"Lock\"");
        locks.push_back({.rect = ReadXmlRect(lock, "x", "y", "width", "height"),
                         .text = ReadLocalizedAttribute(*app.TextTable, lock, "text"),
                         .textRect = ReadLockTextRect(lock),
                         .opener = lock.HasAttribute("level") ? lock.GetString("level") : place.opener,
                         .picture = {place.lockPicture, place.lockCorner},
                         .hoverEffect = templates.Make(lock, "onMouseId")});
        locks.back().hoverEffect->Stop();
        lock.Next();
    }
}

void FortuneRoom::LoadShakers(const XmlNode& element) {
    XmlNode shaker = element.GetChild("Shaker");
    for (Lock& lock : locks) {
        if (const auto image = LoadAppImageDefault(shaker.GetString("path"))) lock.shaker.emplace(shaker, image, 0, 0);
        shaker.Next();
    }
}

void FortuneRoom::ReadLocks(PlayerProfile& player) {
    for (Lock& lock : locks) lock.locked = !player.IsLevelCompleted(lock.opener);
}

std::optional<FortunePlace> FortuneRoom::HitLock(int x, int y) const {
    for (size_t i = 0; i < locks.size(); ++i) {
        const Rect& rect = locks[i].rect;
        if (rect.Contains(x, y) && x != rect.x && y != rect.y && FortunePlace(i) != hovered) return FortunePlace(i);
    }
    return hovered;
}

void FortuneRoom::MouseMove(int x, int y) {
    const std::optional<FortunePlace> hit = HitLock(x, y);
    if (hit == hovered) return;
    if (hovered) locks[size_t(*hovered)].hoverEffect->Stop();
    hovered = hit;
    const Lock& lock = locks[size_t(*hovered)];
    lock.hoverEffect->Resume();
    changeParticles->Reset();
    description.text = lock.text;
    description.rect = lock.textRect;
    description.FadeIn(changeParticles->stopTime);
}

void FortuneRoom::Update(float seconds) {
    effects.Update(seconds);
    for (Lock& lock : locks) {
        lock.hoverEffect->Update(seconds);
        if (lock.shaker) lock.shaker->Advance(seconds);
    }
    changeParticles->Update(seconds);
    description.Update(seconds);
}

void FortuneRoom::Draw(Lumo::Graphics& graphics) const {
    back.Draw(graphics);
    frame.Draw(graphics);
    effects.Draw(graphics);
    for (const Lock& lock : locks) lock.hoverEffect->Draw(graphics);
    scroll.Draw(graphics);
    hand.Draw(graphics);
    for (const Lock& lock : locks)
        if (lock.locked) lock.picture.Draw(graphics);
    for (const Lock& lock : locks)
        if (lock.locked && lock.shaker) lock.shaker->DrawRotated(graphics);
    description.Draw(graphics);
    changeParticles->Draw(graphics);
}
