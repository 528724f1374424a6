#pragma once
#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/FloatPoint.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"

// Where the cells of a grid lie on the screen.
struct GridDrawer {
    static GridDrawer Read(const XmlNode& node);  // "x", "y", "cel_width", "cel_height"

    bool HasSize() const { return cellWidth > 0 && cellHeight > 0; }
    Rect CellRect(int width, int height, Point cell) const;  // of that size, in the cell's middle
    FloatPoint CellCentre(Point cell) const;
    Point CellAt(Point point) const;  // perhaps outside the grid; (-1, -1) for cells without a size

    int left = 0, top = 0, cellWidth = 0, cellHeight = 0;
};
