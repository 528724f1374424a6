#pragma once
#include <algorithm>

namespace Lumo {

// The volume of a piece of music, and where it is going.
struct MusicFade {
    void FadeOut(bool stopWhenFaded, double step) {
        volumeAdd = -step;
        stopOnFade = stopWhenFaded;
    }

    // One update. True when the piece has faded out and is to be stopped.
    bool Step() {
        const double wanted = volume + volumeAdd;
        volume = std::max(std::min(wanted, volumeCap), 0.0);
        if (volume != wanted) volumeAdd = 0;
        return wanted < 0 && stopOnFade;
    }

    double volume = 0;
    double volumeAdd = 0;  // a fade's change at every update, 0 without one
    double volumeCap = 1;
    bool stopOnFade = false;
};

}
