#include "game/frame/panels/ItemFlight.h"

#include "framework/app/basics/TextUtils.h"
#include "game/graphic/Numbers.h"

ItemFlight::ItemFlight(const XmlNode& element)
    : trail(element.GetString("path")),
      from(ParseFloatPair(element.GetString("from"))),
      to(ParseFloatPair(element.GetString("to"))),
      duration(element.GetFloat("time")) {
    trail.KillParticles();
    trail.Stop();
}

void ItemFlight::Start(const Lumo::Ref<Lumo::Image>& out, const Lumo::Ref<Lumo::Image>& in, Point corner) {
    outImage = out;
    inImage = in;
    place = corner;
    elapsed = 0;
    running = true;
    trail.Resume();
    trail.MoveTo(from.x, from.y);
}

float ItemFlight::GetProgress() const { return duration > 0 ? FloatRange{0, duration}.Progress(elapsed) : 1; }

bool ItemFlight::Update(float seconds) {
    if (!running) return false;
    elapsed += seconds;
    if (elapsed > duration) trail.Stop();
    const FloatPoint head = LerpPoint(from, to, GetProgress());
    trail.MoveTo(head.x, head.y);
    trail.Update(seconds);
    if (trail.IsFinished()) Clear();
    return running;
}

void ItemFlight::Draw(Lumo::Graphics& graphics) const {
    const auto wiped = [&](const Lumo::Image& image) { return int(GetProgress() * float(image.GetWidth())); };
    if (outImage) {
        const int gone = wiped(*outImage);
        const Rect rest(gone, 0, outImage->GetWidth() - gone, outImage->GetHeight());
        graphics.DrawImage(outImage.Get(), place.x + gone, place.y, rest);
    }
    if (inImage) graphics.DrawImage(inImage.Get(), place.x, place.y, {0, 0, wiped(*inImage), inImage->GetHeight()});
    Lumo::Graphics plain(graphics);
    trail.Draw(plain);
}

void ItemFlight::Clear() {
    outImage = inImage = nullptr;
    running = false;
}
