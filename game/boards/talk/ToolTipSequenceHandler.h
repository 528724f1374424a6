#pragma once

// Hears how far a dialog or a tutorial has come.
class ToolTipSequenceHandler {
public:
    virtual void OnSequenceFinished(int sequence) = 0;
    virtual void OnFrameDone(int /*sequence*/, int /*group*/, int /*frame*/) {}

protected:
    ~ToolTipSequenceHandler() = default;
};
