#pragma once
#include "game/minigames/swaps/picture/SwapPuzzleDrawer.h"

// Keeps the tiles that have come home while they fade into the picture.
class SwapPuzzleRemover {
public:
    SwapPuzzleRemover(const SwapPuzzleDrawer& drawer, float fadeTime) : drawer(drawer), fadeTime(fadeTime) {}

    void Add(std::unique_ptr<SwapPuzzleElement> tile) { fades.push_back({std::move(tile)}); }
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;
    bool IsEmpty() const { return fades.empty(); }

private:
    struct Fade {
        std::unique_ptr<SwapPuzzleElement> tile;
        float elapsed = 0;
    };

    const SwapPuzzleDrawer& drawer;
    float fadeTime;
    std::vector<Fade> fades;
};
