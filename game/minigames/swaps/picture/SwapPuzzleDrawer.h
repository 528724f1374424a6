#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/Graphics.h"
#include "game/minigames/grid/GridDrawer.h"
#include "game/minigames/swaps/picture/SwapPuzzleElement.h"

// The puzzle's picture and where its tiles lie. They are drawn straight from it.
class SwapPuzzleDrawer {
public:
    SwapPuzzleDrawer(const XmlNode& element, const SwapPuzzleGrid& grid);

    const GridDrawer& GetCells() const { return cells; }  // without a size when the picture cannot be cut
    Rect GetCellRect(Point cell) const { return cells.CellRect(cells.cellWidth, cells.cellHeight, cell); }

    void Draw(Lumo::Graphics& graphics) const;  // the whole picture, and over it the grid's tiles, tinted
    void DrawTile(Lumo::Graphics& graphics, const SwapPuzzleElement& tile, Point shift = {}) const;

private:
    const SwapPuzzleGrid& grid;
    Lumo::Ref<Lumo::Image> picture;
    GridDrawer cells;
    Color astray;  // tints the tiles that are not at home
};
