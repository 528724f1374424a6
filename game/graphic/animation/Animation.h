#pragma once
#include <string>
#include <vector>

#include "game/graphic/animation/AnimationFinishedHandler.h"
#include "game/graphic/animation/Frame.h"
#include "game/graphic/animation/Sequence.h"

// A flip-book: frames, and sequences of them that are played by name. The owner draws the present frame.
class Animation {
public:
    explicit Animation(const std::string& path);  // a file that cannot be read gives no frames
    Animation(const Animation&) = delete;
    Animation& operator=(const Animation&) = delete;

    void Play(const std::string& name, bool loop);
    void Update(float seconds);
    // It is called once for each Play.
    void SetFinishedHandler(AnimationFinishedHandler* handler) { finishedHandler = handler; }

    int GetFrameIndex() const;
    const Frame* GetFrame(int index) const;                         // the nearest one; null without frames
    const Sequence* GetCurrentSequence() const { return current; }  // null until one is played
    bool IsLooping() const { return looping; }
    std::string GetSequenceName() const { return current ? current->GetName() : ""; }

private:
    std::vector<Frame> frames;
    std::vector<Sequence> sequences;
    Sequence* current = nullptr;
    bool looping = false;
    AnimationFinishedHandler* finishedHandler = nullptr;
    bool finishNotified = true;
};
