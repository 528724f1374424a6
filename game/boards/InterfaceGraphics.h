#pragma once
#include "framework/display/Graphics.h"

// A copy of a drawing context that gives all it draws the level's tint. Panels begin with SetColor(Color::White).
class InterfaceGraphics : public Lumo::Graphics {
public:
    InterfaceGraphics(const Lumo::Graphics& other, const Color& tint) : Graphics(other), tint(tint) {}

    void SetColor(const Color& color) override {
        requested = color;
        Graphics::SetColor({color.red * tint.red >> 8, color.green * tint.green >> 8, color.blue * tint.blue >> 8,
                            color.alpha * tint.alpha >> 8});
        SetColorizeImages(true);
    }
    const Color& GetColor() const override { return requested; }

private:
    Color tint;
    Color requested = Color::White;
};
