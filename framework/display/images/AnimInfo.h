#pragma once
#include <vector>

namespace Lumo {

// How the cels of a picture play as an animation.
struct AnimInfo {
    enum Type { None = 0, Once = 1, PingPong = 2, Loop = 3 };

    int mType = None;
    int mFrameDelay = 1;
    int mCelCount = 1;              // frames, once Compute has run
    std::vector<int> mFrameDelays;  // empty: every frame takes mFrameDelay
    std::vector<int> mFrameMap;     // frame to cel; empty: frame n shows cel n
    int mTotalTime = 0;

    void SetPerFrameDelay(int frame, int delay);
    void Compute(int cels, int beginDelay, int endDelay);
};

}
