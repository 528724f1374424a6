#include "game/minigames/grid/GridDrawer.h"

#include "game/graphic/XmlReaders.h"

static int DivideDown(int value, int divisor) { return value / divisor - (value % divisor < 0); }

GridDrawer GridDrawer::Read(const XmlNode& node) {
    const Rect first = ReadXmlRect(node, "x", "y", "cel_width", "cel_height");
    return {first.x, first.y, first.width, first.height};
}

Rect GridDrawer::CellRect(int width, int height, Point cell) const {
    return {left + cell.x * cellWidth + cellWidth / 2 - width / 2,
            top + cell.y * cellHeight + cellHeight / 2 - height / 2, width, height};
}

FloatPoint GridDrawer::CellCentre(Point cell) const {
    return {float(left + cell.x * cellWidth) + 0.5f * float(cellWidth),
            float(top + cell.y * cellHeight) + 0.5f * float(cellHeight)};
}

Point GridDrawer::CellAt(Point point) const {
    if (!HasSize()) return {-1, -1};
    return {DivideDown(point.x - left, cellWidth), DivideDown(point.y - top, cellHeight)};
}
