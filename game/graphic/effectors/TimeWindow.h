#pragma once

namespace graphic {

// When an effector acts, in seconds of its own clock. An endless one acts from its first step on, for ever.
struct TimeWindow {
    float start = 0;
    float end = 0;
    bool endless = false;
};

}
