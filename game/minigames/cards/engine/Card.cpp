#include "game/minigames/cards/engine/Card.h"

#include "game/graphic/Numbers.h"

namespace cards {

Card::Card(int suit, int value, const Lumo::Ref<Lumo::Image>& faceImage, const Lumo::Ref<Lumo::Image>& backImage)
    : SharedImageGraphic(faceImage), suit(suit), value(value), faceImage(faceImage), backImage(backImage) {}

Card::Card(const Card& other) : Card(other.suit, other.value, other.faceImage, other.backImage) { Lay(other.side); }

void Card::Lay(Side newSide) {
    side = newSide;
    image = ImageOf(side);
    if (roll) SetScaleX(1);
    roll.reset();
}

void Card::Turn(Side newSide) {
    if (newSide == side) return Lay(side);
    if (roll) return;  // already turning
    image = ImageOf(newSide);
    roll = CardTurnRoll{newSide == Face};
}

void Card::SetHome(FloatPoint point) {
    home = point;
    SetCenter(std::trunc(point.x), std::trunc(point.y));
}

bool Card::HitTest(int x, int y) const {
    const Rect outline(0, 0, GetWidth(), GetHeight());
    if (!IsTransformed()) return outline.Contains(x - TruncateToInt(GetTopLeft().x), y - TruncateToInt(GetTopLeft().y));
    Transform2D transform = GetTransform();
    InverseTransformPoint(transform, x, y);
    return outline.Contains(x + GetWidth() / 2, y + GetHeight() / 2);
}

void Card::Update(float seconds) {
    UpdateEffectors(seconds);
    effects.Update(seconds, GetPosition());
    if (!roll) return;
    roll->elapsed += seconds;
    if (roll->IsOver()) Lay(roll->toFace ? Face : Back);
    else SetScaleX(roll->GetScaleX());
}

void Card::Draw(Lumo::Graphics& graphics) {
    if (roll) DrawImage(graphics, ImageOf(roll->ShowsFace() ? Face : Back).Get(), color);
    else if (color.alpha > 0) SharedImageGraphic::Draw(graphics);
    effects.Draw(graphics);
}

}
