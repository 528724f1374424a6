#pragma once

// Called as a dialog or a tutorial progresses.
class ToolTipSequenceHandler {
public:
    virtual void OnSequenceFinished(int sequence) = 0;
    virtual void OnFrameDone(int /*sequence*/, int /*group*/, int /*frame*/) {}

protected:
    ~ToolTipSequenceHandler() = default;
};
