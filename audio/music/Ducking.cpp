#include "audio/music/Ducking.h"

#include <algorithm>
#include <utility>

void Ducking::Start(float fraction, float seconds) {
    running = true;
    end = time + seconds;
    share = std::max(1 - fraction, 0.0f);
}

void Ducking::End() {
    constexpr float cReturn = 1.6f;
    if (std::exchange(running, false)) add = (1 - share) / cReturn;
}

bool Ducking::Update(float seconds) {
    time += seconds;
    if (share == 1 || (running && time < end)) return false;
    share = std::exchange(running, false) ? 1 : std::min(share + add * seconds, 1.0f);
    return true;
}
