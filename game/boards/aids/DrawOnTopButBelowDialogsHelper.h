#pragma once
#include <functional>
#include <utility>

#include "framework/ui/Widget.h"

// Lies over a board and its children, and under whatever is opened later. The mouse goes through it.
class DrawOnTopButBelowDialogsHelper : public Lumo::Widget {
public:
    explicit DrawOnTopButBelowDialogsHelper(std::function<void(Lumo::Graphics&)> draw) : draw(std::move(draw)) {
        mouseVisible = false;
        hasAlpha = true;
    }

    void Draw(Lumo::Graphics& graphics) override { draw(graphics); }

private:
    std::function<void(Lumo::Graphics&)> draw;
};
