#include "framework/display/images/AnimInfo.h"

#include <algorithm>
#include <numeric>

namespace Lumo {

void AnimInfo::SetPerFrameDelay(int frame, int delay) {
    if (frame >= int(mFrameDelays.size())) mFrameDelays.resize(frame + 1);
    mFrameDelays[frame] = delay;
}

void AnimInfo::Compute(int cels, int beginDelay, int endDelay) {
    mCelCount = std::max(cels, 1);
    mFrameDelay = std::max(mFrameDelay, 1);

    if (mType == PingPong && mCelCount > 1) {
        mFrameMap.resize(2 * mCelCount - 2);
        std::iota(mFrameMap.begin(), mFrameMap.begin() + mCelCount, 0);
        for (int frame = mCelCount; frame < int(mFrameMap.size()); ++frame)
            mFrameMap[frame] = 2 * mCelCount - 2 - frame;
    }
    if (!mFrameMap.empty()) mCelCount = int(mFrameMap.size());

    if (beginDelay > 0) SetPerFrameDelay(0, beginDelay);
    if (endDelay > 0) SetPerFrameDelay(mCelCount - 1, endDelay);
    if (mFrameDelays.empty()) {
        mTotalTime = mCelCount * mFrameDelay;
        return;
    }
    mFrameDelays.resize(mCelCount);
    for (int& delay : mFrameDelays)
        if (delay < 1) delay = mFrameDelay;
    mTotalTime = std::accumulate(mFrameDelays.begin(), mFrameDelays.end(), 0);
}

}
