#pragma once
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// A group: what is done to it is done to all its children, so that one effector moves or fades them together. Their
// owner updates and draws them.
class MetaGraphic : public Graphic {
public:
    void SetCenter(float x, float y) override;
    void SetTopLeft(float x, float y) override;
    void SetOffset(float x, float y) override;
    void SetScale(float scale) override;
    void SetScaleX(float scale) override;
    void SetScaleY(float scale) override;
    void SetAngle(float radians) override;  // each child turns about itself
    void SetColor(const Color& newColor) override;
    void SetAlpha(int alpha) override;
    int GetWidth() const override;  // those of the first child
    int GetHeight() const override;

    std::vector<Lumo::Ref<Graphic>> children;

private:
    void MoveChildren(float x, float y);
};

}
