#pragma once

namespace GameMatch3 {

// Hears that all elements have left the screen.
class Match3ShuffleRemoverHandler {
public:
    virtual void OnShuffleFinished() = 0;

protected:
    ~Match3ShuffleRemoverHandler() = default;
};

}
