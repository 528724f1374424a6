#pragma once

namespace GameMatch3 {

class Match3Element;

// Hears of each element that lies in a line. It may empty that element's cell.
class Match3MatchHandler {
public:
    virtual void OnMatch(Match3Element& element) = 0;

protected:
    ~Match3MatchHandler() = default;
};

}
