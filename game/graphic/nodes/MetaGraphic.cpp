#include "game/graphic/nodes/MetaGraphic.h"

#include "game/graphic/Numbers.h"

namespace graphic {

void MetaGraphic::MoveChildren(float x, float y) {
    for (const auto& child : children) {
        child->center = AddPoints(child->center, {x, y});
        child->topLeft = AddPoints(child->topLeft, {x, y});
        child->moved = AddPoints(child->moved, {x, y});
    }
}

void MetaGraphic::SetCenter(float x, float y) {
    MoveChildren(x - center.x, y - center.y);
    Graphic::SetCenter(x, y);
}

void MetaGraphic::SetTopLeft(float x, float y) {
    MoveChildren(x - topLeft.x, y - topLeft.y);
    Graphic::SetTopLeft(x, y);
}

void MetaGraphic::SetOffset(float x, float y) {
    Graphic::SetOffset(x, y);
    for (const auto& child : children) child->SetOffset(x, y);
}

void MetaGraphic::SetScale(float scale) {
    Graphic::SetScale(scale);
    for (const auto& child : children) child->SetScale(scale);
}

void MetaGraphic::SetScaleX(float scale) {
    Graphic::SetScaleX(scale);
    for (const auto& child : children) child->SetScaleX(scale);
}

void MetaGraphic::SetScaleY(float scale) {
    Graphic::SetScaleY(scale);
    for (const auto& child : children) child->SetScaleY(scale);
}

void MetaGraphic::SetAngle(float radians) {
    Graphic::SetAngle(radians);
    for (const auto& child : children) child->SetAngle(radians);
}

void MetaGraphic::SetColor(const Color& newColor) {
    Graphic::SetColor(newColor);
    for (const auto& child : children) child->SetColor(newColor);
}

void MetaGraphic::SetAlpha(int alpha) {
    Graphic::SetAlpha(alpha);
    for (const auto& child : children) child->SetAlpha(alpha);
}

int MetaGraphic::GetWidth() const { return children.empty() ? 0 : children.front()->GetWidth(); }

int MetaGraphic::GetHeight() const { return children.empty() ? 0 : children.front()->GetHeight(); }

}
