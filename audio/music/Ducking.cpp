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
    if (running && time >= end) End();
    if (share == 1 || running) return false;
    share = std::min(share + add * seconds, 1.0f);
    return true;
}
