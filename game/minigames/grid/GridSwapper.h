#pragma once
#include <optional>
#include <utility>

#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/Modifiers.h"
#include "game/minigames/grid/Grid.h"
#include "game/minigames/grid/GridDrawer.h"
#include "game/minigames/grid/GridSwapperHandler.h"

// Lifts two pieces out of a grid, lets them glide for a time and puts each into the other's cell. A swap can be taken
// back once.
template <class T> class GridSwapper {
public:
    GridSwapper(Grid<T>& grid, float duration, GridSwapperHandler& handler)
        : grid(grid), handler(handler), duration(duration) {}

    void Start(Point a, Point b) {  // nothing happens unless these are two cells with pieces
        backPair.reset();
        Begin(a, b);
    }
    void Update(float seconds) {
        if (!IsActive()) return;
        elapsed += seconds;
        if (elapsed >= duration && !std::exchange(notified, true)) handler.OnSwapFinished();
    }
    void Finish() {
        if (!IsActive()) return;
        const Point a = first->cell, b = second->cell;
        if (backPair) backPair.reset();
        else backPair = {b, a};
        grid.Set(b, std::move(first));
        grid.Set(a, std::move(second));
    }
    void SwapBack() {  // after Finish; nothing happens when that ended a swap back
        if (backPair) Begin(backPair->first, backPair->second);
    }

    // The lifted pieces keep their old cells until Finish.
    bool IsActive() const { return first != nullptr; }
    bool IsSwapping(Point cell) const { return IsActive() && (first->cell == cell || second->cell == cell); }
    T* GetFirst() const { return first.get(); }
    T* GetSecond() const { return second.get(); }

    // How far one of the two has come from its own cell, in pixels.
    Point GetShift(const T& piece, const GridDrawer& cells) const {
        const Point goal = (&piece == first.get() ? second : first)->cell;
        const float eased = CosEaseInOut(NormalizeInRange({0, duration}, elapsed));
        return {TruncateToInt(float((goal.x - piece.cell.x) * cells.cellWidth) * eased * eased),
                TruncateToInt(float((goal.y - piece.cell.y) * cells.cellHeight) * eased * eased)};
    }

private:
    void Begin(Point a, Point b) {
        if (IsActive() || a == b || !grid.Get(a) || !grid.Get(b)) return;
        elapsed = 0;
        notified = false;
        first = grid.Take(a);
        second = grid.Take(b);
    }

    Grid<T>& grid;
    GridSwapperHandler& handler;
    std::unique_ptr<T> first, second;
    std::optional<std::pair<Point, Point>> backPair;
    float duration, elapsed = 0;
    bool notified = false;
};
