#include "game/shell/players/PlayerProfile.h"

#include <algorithm>
#include <climits>

#include "platform/system/Time.h"

std::string PlayerProfile::GetName() const {
    std::lock_guard guard(lock);
    return name;
}

void PlayerProfile::SetName(const std::string& newName) {
    std::lock_guard guard(lock);
    name = newName;
}

void PlayerProfile::StartClock() { clockStart = platform::Milliseconds(); }

void PlayerProfile::BankTime() {
    timePlayed = int(std::min<int64_t>(int64_t(timePlayed) + (platform::Milliseconds() - clockStart) / 1000, INT_MAX));
    StartClock();
}

void PlayerProfile::Set(Flags& flags, const std::string& entry, bool value) {
    std::lock_guard guard(lock);
    flags[entry] = value;
}

bool PlayerProfile::Is(Flags& flags, const std::string& entry) {
    std::lock_guard guard(lock);
    return flags[entry];
}

PlayerProfile::Flags PlayerProfile::Copy(const Flags& flags) const {
    std::lock_guard guard(lock);
    return flags;
}
