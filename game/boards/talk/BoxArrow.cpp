#include "game/boards/talk/BoxArrow.h"

#include <numbers>

#include "game/boards/talk/PopUpBox.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/pictures/Colorized.h"

void BoxArrow::Restart(Lumo::Widget* newOwner, Lumo::Image* newPicture, Turn newTurn, Point corner) {
    owner = newOwner;
    picture = newPicture;
    turn = newTurn;
    clock = 0;
    mouseVisible = owner != nullptr;
    Resize(corner.x, corner.y, picture ? picture->GetWidth() : 0, picture ? picture->GetHeight() : 0);
}

void BoxArrow::Update() {
    Widget::Update();
    clock += 0.01f;
}

void BoxArrow::Draw(Lumo::Graphics& graphics) {
    if (!picture) return;
    graphic::Colorized colorized(graphics, {255, 255, 255, int(FloatRange{0, animTime}.Progress(clock) * 255)});
    switch (turn) {
    case Turn::None: return graphics.DrawImage(picture, 0, 0);
    case Turn::Mirrored: return graphics.DrawImageMirror(picture, 0, 0);
    case Turn::UpsideDown: return graphics.DrawImageRotated(picture, 0, 0, std::numbers::pi);
    }
}

void BoxArrow::MouseDown(int mouseX, int mouseY, int button, int clickCount) {
    if (!owner) return;
    const Point at = ToOwner(*owner, *this, mouseX, mouseY);
    owner->MouseDown(at.x, at.y, button, clickCount);
}

void BoxArrow::MouseMove(int mouseX, int mouseY) {
    if (!owner) return;
    const Point at = ToOwner(*owner, *this, mouseX, mouseY);
    owner->MouseMove(at.x, at.y);
}
