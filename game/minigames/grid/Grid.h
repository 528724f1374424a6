#pragma once
#include <algorithm>
#include <memory>
#include <vector>

#include "framework/display/geometry/Point.h"

// Columns and rows of cells, each of which owns a piece or is empty. Row 0 is on top. A piece has a `Point cell`, which
// the grid sets when the piece is put in, and leaves as it is when the piece is taken out.
template <class T> class Grid {
public:
    // A size below 1 gives a grid without cells.
    Grid(int columns, int rows)
        : width(std::min(columns, rows) < 1 ? 0 : columns), height(width ? rows : 0), pieces(size_t(width * height)) {}

    bool Contains(Point cell) const { return cell.x >= 0 && cell.x < width && cell.y >= 0 && cell.y < height; }
    T* Get(Point cell) const { return Contains(cell) ? pieces[IndexOf(cell)].get() : nullptr; }
    std::unique_ptr<T> Take(Point cell) { return Contains(cell) ? std::move(pieces[IndexOf(cell)]) : nullptr; }
    void Set(Point cell, std::unique_ptr<T> piece) {  // the cell must be in the grid
        if (piece) piece->cell = cell;
        pieces[IndexOf(cell)] = std::move(piece);
    }

    // Column by column, each from the top.
    std::vector<T*> GetAll() const {
        std::vector<T*> all;
        for (const auto& piece : pieces)
            if (piece) all.push_back(piece.get());
        return all;
    }
    bool IsEmpty() const {
        return std::ranges::all_of(pieces, [](const auto& piece) { return !piece; });
    }
    bool IsFull() const {
        return std::ranges::none_of(pieces, [](const auto& piece) { return !piece; });
    }

    const int width, height;

private:
    size_t IndexOf(Point cell) const { return size_t(cell.x * height + cell.y); }

    std::vector<std::unique_ptr<T>> pieces;
};
