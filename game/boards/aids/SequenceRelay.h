#pragma once
#include <functional>
#include <utility>

#include "game/boards/talk/ToolTipSequenceHandler.h"

// Passes on what a dialog or tutorial reports, so that one owner can tell several of them apart.
class SequenceRelay final : public ToolTipSequenceHandler {
public:
    using FrameDone = std::function<void(int sequence, int group, int frame)>;

    explicit SequenceRelay(std::function<void()> finished, FrameDone frameDone = nullptr)
        : finished(std::move(finished)), frameDone(std::move(frameDone)) {}

    void OnSequenceFinished(int) override { finished(); }
    void OnFrameDone(int sequence, int group, int frame) override {
        if (frameDone) frameDone(sequence, group, frame);
    }

private:
    std::function<void()> finished;
    FrameDone frameDone;
};
