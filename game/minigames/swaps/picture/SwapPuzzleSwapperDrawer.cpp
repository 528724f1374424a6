#include "game/minigames/swaps/picture/SwapPuzzleSwapperDrawer.h"

SwapPuzzleSwapperDrawer::SwapPuzzleSwapperDrawer(const GridSwapper<SwapPuzzleElement>& swapper,
                                                 const SwapPuzzleDrawer& drawer, const std::string& trailFile)
    : swapper(swapper), drawer(drawer) {
    trails.Add(std::make_unique<ParticlesWrapper>(trailFile));
    trails.Add(trails.wrappers[0]->Clone());
}

void SwapPuzzleSwapperDrawer::Update(float seconds) {
    if (swapper.IsActive()) {
        Follow(*trails.wrappers[0], *swapper.GetFirst());
        Follow(*trails.wrappers[1], *swapper.GetSecond());
    } else {
        trails.Stop();
    }
    trails.Update(seconds);
}

void SwapPuzzleSwapperDrawer::Follow(ParticlesWrapper& trail, const SwapPuzzleElement& tile) const {
    const FloatPoint start = drawer.GetCells().CellCentre(tile.cell);
    const Point shift = swapper.GetShift(tile, drawer.GetCells());
    trail.Resume();
    trail.MoveTo(start.x + float(shift.x), start.y + float(shift.y));
}

void SwapPuzzleSwapperDrawer::Draw(Lumo::Graphics& graphics) const {
    trails.Draw(graphics);
    if (!swapper.IsActive()) return;
    for (const SwapPuzzleElement* tile : {swapper.GetFirst(), swapper.GetSecond()})
        drawer.DrawTile(graphics, *tile, swapper.GetShift(*tile, drawer.GetCells()));
}
