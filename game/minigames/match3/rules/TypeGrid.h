#pragma once
#include <string_view>
#include <vector>

#include "framework/display/geometry/Point.h"

namespace GameMatch3 {

// A position as the rules see it: the type in each cell, "" where there is none. It only points at the names.
class TypeGrid {
public:
    TypeGrid(int width, int height) : width(width), height(height), types(size_t(width * height)) {}

    bool Contains(Point cell) const { return cell.x >= 0 && cell.x < width && cell.y >= 0 && cell.y < height; }
    std::string_view Get(Point cell) const { return Contains(cell) ? types[IndexOf(cell)] : ""; }
    void Set(Point cell, std::string_view type) { types[IndexOf(cell)] = type; }

    int width, height;

private:
    size_t IndexOf(Point cell) const { return size_t(cell.x * height + cell.y); }

    std::vector<std::string_view> types;
};

}
