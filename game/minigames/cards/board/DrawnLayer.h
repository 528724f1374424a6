#pragma once
#include <functional>

#include "game/ispy/layers/SpecLayer.h"

namespace cards {

// The place in a scene's order at which a screen draws its cards.
class DrawnLayer : public ispy::SpecLayer {
public:
    explicit DrawnLayer(std::function<void(Lumo::Graphics&)> draw) : draw(std::move(draw)) {}
    void Draw(Lumo::Graphics& graphics) override { draw(graphics); }

private:
    std::function<void(Lumo::Graphics&)> draw;
};

}
