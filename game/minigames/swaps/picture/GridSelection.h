#pragma once
#include <optional>

#include "framework/app/basics/Ref.h"
#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/minigames/grid/GridDrawer.h"

// The cell that the player has chosen first, marked by a frame and sparks.
class GridSelection {
public:
    GridSelection(const XmlNode& element, const GridDrawer& cells);

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    std::optional<Point> cell;

private:
    const GridDrawer& cells;
    Point frameSize;
    Lumo::Ref<Lumo::Image> frame;
    ParticlesWrapper particles;
};
