#pragma once
#include <string>

// Answers a minigame's hint button.
class K7HintHandler {
public:
    virtual void OnHintRequested(const std::string& /*hintType*/) { OnHintFinished(); }
    virtual void OnHintFinished() = 0;  // whatever shows a hint calls this when it is over

protected:
    ~K7HintHandler() = default;
};
