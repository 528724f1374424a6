#pragma once
#include "game/shell/map/LevelDesc.h"

class LevelFactory;
class PlayerProfile;

namespace levelmap {

// Which pages of the book are done, open or locked for a player.
class Progress {
public:
    Progress(PlayerProfile& player, LevelFactory& levels, const std::vector<Spread>& spreads)
        : player(player), levels(levels), spreads(spreads) {}

    bool IsLevelChainCompleted(const std::string& name) const;  // the level and all its further parts
    bool IsLevelLocked(const LevelDesc& page) const;
    int GetNewestSpread() const;  // the last before the first that is wholly locked

private:
    bool IsSpreadCompleted(const Spread& spread) const;

    PlayerProfile& player;
    LevelFactory& levels;
    const std::vector<Spread>& spreads;
};

}
