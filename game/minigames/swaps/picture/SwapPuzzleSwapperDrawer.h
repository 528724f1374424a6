#pragma once
#include "game/graphic/particles/TParticlesWrapperVector.h"
#include "game/minigames/grid/GridSwapper.h"
#include "game/minigames/swaps/picture/SwapPuzzleDrawer.h"

// Shows two tiles on their way to each other's cells, each with a trail.
class SwapPuzzleSwapperDrawer {
public:
    SwapPuzzleSwapperDrawer(const GridSwapper<SwapPuzzleElement>& swapper, const SwapPuzzleDrawer& drawer,
                            const std::string& trailFile);

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

private:
    void Follow(ParticlesWrapper& trail, const SwapPuzzleElement& tile) const;

    const GridSwapper<SwapPuzzleElement>& swapper;
    const SwapPuzzleDrawer& drawer;
    ParticlesWrapperVector trails;
};
