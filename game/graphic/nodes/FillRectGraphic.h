#pragma once
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Fills a fixed rectangle with its colour; place, scale and angle don't move it.
class FillRectGraphic : public Graphic {
public:
    FillRectGraphic(int x, int y, int width, int height) : rect(x, y, width, height) {}

    void Draw(Lumo::Graphics& graphics) override {
        graphics.SetColor(color);
        graphics.FillRect(rect);
    }

    Rect rect;
};

}
