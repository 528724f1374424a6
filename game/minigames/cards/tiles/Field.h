#pragma once
#include <optional>
#include <vector>

#include "game/minigames/cards/tiles/Layer.h"

namespace majong {

// A heap of tiles, and the rules by which it is taken down.
struct Field {
    struct Pair {
        const Item *first, *second;
    };

    int CountItems() const;
    bool IsEmpty() const { return layers.empty(); }

    // A tile is free when nothing lies on it and one of its sides is open.
    void UpdateLocks();
    std::vector<const Item*> GetFreeItems() const;                     // from the top down
    const Item* FreeItemAt(int x, int y) const;                        // null where a locked one lies on top
    std::optional<Pair> FindPair(const Item* wanted = nullptr) const;  // one with that tile if possible, else any
    void RemovePair(const Pair& pair);

    std::vector<Layer> layers;  // from the bottom up
};

}
