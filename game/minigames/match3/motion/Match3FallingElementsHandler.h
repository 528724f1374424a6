#pragma once

namespace GameMatch3 {

// Hears that the last falling element has landed.
class Match3FallingElementsHandler {
public:
    virtual void OnFallingFinished() = 0;

protected:
    ~Match3FallingElementsHandler() = default;
};

}
