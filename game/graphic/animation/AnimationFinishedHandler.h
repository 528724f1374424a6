#pragma once

// Called when a sequence of an Animation has run to its end.
class AnimationFinishedHandler {
public:
    virtual ~AnimationFinishedHandler() = default;
    virtual void AnimationFinished() = 0;
};
