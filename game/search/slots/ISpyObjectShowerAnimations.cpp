#include "game/search/slots/ISpyObjectShowerAnimations.h"

#include <algorithm>

#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"

constexpr char cChangeSequence[] = "one";

ISpyObjectShowerAnimations::ISpyObjectShowerAnimations(const XmlNode& element)
    : disabled(LoadAppImageDefault(element.GetString("disable_path"))) {
    const Point size = ReadXmlIntPair(element, "w", "h");
    for (XmlNode place = element.GetChild("pos"); place.IsValid(); place.Next()) {
        const auto [x, y] = ReadXmlIntPair(place, "pic_x", "pic_y");
        Plate& plate = plates.emplace_back(element.GetString("anim_path"), Rect(x, y, size.x, size.y));
        plate.animation.Play("bg", false);
        if (element.HasAttribute("particle"))
            plate.sparks.Load(element.GetString("particle"), element.GetFloat("particle_autostop"),
                              {x + size.x / 2, y + size.y});
    }
}

// A sequence without a rate would never end, and the level waits for it.
bool ISpyObjectShowerAnimations::Plate::IsPlaying() const {
    const Sequence* sequence = animation.GetCurrentSequence();
    return sequence && sequence->fps > 0 && !sequence->IsFinished();
}

void ISpyObjectShowerAnimations::PlayFound(int slot) {
    plates[size_t(slot)].animation.Play(cChangeSequence, false);
    plates[size_t(slot)].sparks.Restart();
}

bool ISpyObjectShowerAnimations::IsChanging(int slot) const {
    const Plate& plate = plates[size_t(slot)];
    return plate.IsPlaying() && plate.animation.GetSequenceName() == cChangeSequence;
}

bool ISpyObjectShowerAnimations::IsIdle() const { return std::ranges::none_of(plates, &Plate::IsPlaying); }

void ISpyObjectShowerAnimations::Update(float seconds) {
    for (Plate& plate : plates) {
        if (plate.IsPlaying()) plate.animation.Update(seconds);
        plate.sparks.Update(seconds);
    }
}

void ISpyObjectShowerAnimations::Draw(Lumo::Graphics& graphics) const {
    for (const Plate& plate : plates)
        if (const Frame* frame = plate.animation.GetFrame(plate.animation.GetFrameIndex()))
            graphics.DrawImage(frame->image.Get(), plate.rect.x + frame->x, plate.rect.y + frame->y);
}

void ISpyObjectShowerAnimations::DrawParticles(Lumo::Graphics& graphics) const {
    for (const Plate& plate : plates) plate.sparks.Draw(graphics);
}

void ISpyObjectShowerAnimations::DrawDisabled(Lumo::Graphics& graphics, int slot) const {
    if (disabled && size_t(slot) < plates.size())
        graphics.DrawImage(disabled.Get(), GetSlotRect(slot).x, GetSlotRect(slot).y);
}
