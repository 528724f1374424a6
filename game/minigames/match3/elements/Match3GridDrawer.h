#pragma once
#include "game/minigames/grid/GridSwapper.h"
#include "game/minigames/match3/elements/Match3Grid.h"

namespace GameMatch3 {

using Match3Swapper = GridSwapper<Match3Element>;

// Puts elements where their cells are on the screen, and steps and draws those of a grid and of a swap.
class Match3GridDrawer : public GridDrawer {
public:
    explicit Match3GridDrawer(const GridDrawer& cells) : GridDrawer(cells) {}

    Rect ElementRect(const Match3Element& element) const { return ElementRect(element, element.cell); }
    void Place(Match3Element& element) const { Place(element, element.cell, {}); }
    void Place(Match3Element& element, Point cell, Point shift) const;

    void Update(float seconds, const Match3Grid& grid, const Match3Swapper& swapper) const;
    void Draw(Lumo::Graphics& graphics, const Match3Grid& grid, const Match3Swapper& swapper) const;

private:
    Rect ElementRect(const Match3Element& element, Point cell) const;
};

}
