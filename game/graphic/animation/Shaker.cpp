#include "game/graphic/animation/Shaker.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"

Shaker::Shaker(const XmlNode& element, const Lumo::Ref<Lumo::Image>& image, float offsetX, float offsetY)
    : image(image),
      amplitude(element.GetFloat("amp")),
      randomness(element.GetFloat("rnd")),
      speed(element.GetFloat("speed")) {
    Point middle{image->GetWidth() / 2, image->GetHeight() / 2};
    Point inside;
    if (element.HasAttribute("cx")) inside = ReadXmlIntPair(element, "cx", "cy");
    if (element.GetBool("rotate_by_center")) inside = middle;
    pivot = {int(float(ReadCoordinate(element, "x")) + offsetX) + inside.x,
             int(float(ReadCoordinate(element, "y")) + offsetY) + inside.y};
    fromPivot = {middle.x - inside.x, middle.y - inside.y};
}

void Shaker::Advance(float seconds) {
    float change = float(RandomBelow(200) - 100) / 1000;
    float limit = speed * randomness;
    deviation = std::max(std::min(deviation + change, limit), -limit);
    phase = std::fmod(phase + seconds * (1 + change) * (deviation + speed), 2 * std::numbers::pi_v<float>);
}

void Shaker::DrawRotated(Lumo::Graphics& graphics) const {
    Transform2D transform;
    transform.Translate(float(fromPivot.x), float(fromPivot.y));
    transform.RotateRad(float(std::sin(double(phase)) * std::numbers::pi * amplitude));
    graphics.DrawImageTransformF(image.Get(), transform, float(pivot.x), float(pivot.y));
}
