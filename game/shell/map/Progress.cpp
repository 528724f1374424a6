#include "game/shell/map/Progress.h"

#include <algorithm>

#include "game/shell/levels/LevelFactory.h"
#include "game/shell/players/PlayerProfile.h"

namespace levelmap {

bool Progress::IsLevelChainCompleted(const std::string& name) const {
    std::string part = name;
    for (size_t step = 0; step <= levels.GetLevels().size() && !part.empty(); ++step) {  // a list may be circular
        if (!player.IsLevelCompleted(part)) return false;
        part = levels.GetNextPart(part);
    }
    return !name.empty();
}

bool Progress::IsSpreadCompleted(const Spread& spread) const {
    return std::ranges::all_of(spread, [this](const LevelDesc& page) { return IsLevelChainCompleted(page.name); });
}

bool Progress::IsLevelLocked(const LevelDesc& page) const {
    const auto holdsPage = [&page](const Spread& spread) {
        return !spread.empty() && (&spread.front() == &page || &spread.back() == &page);
    };
    const auto own = std::ranges::find_if(spreads, holdsPage);
    if (own == spreads.begin() || own == spreads.end()) return false;
    const bool isOpened =
        std::ranges::any_of(page.openedBy, [this](const std::string& name) { return IsLevelChainCompleted(name); });
    const bool wasPassed = own->size() > 1 && IsLevelChainCompleted(own->back().name);
    return !((isOpened || wasPassed) && IsSpreadCompleted(*(own - 1)));
}

int Progress::GetNewestSpread() const {
    const auto isLocked = [this](const Spread& spread) {
        return std::ranges::all_of(spread, [this](const LevelDesc& page) { return IsLevelLocked(page); });
    };
    return std::max(int(std::ranges::find_if(spreads, isLocked) - spreads.begin()) - 1, 0);
}

}
