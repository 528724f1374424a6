#pragma once
#include <string>

// How a level went.
struct LevelResult {
    enum Code { Left = 0, Won = 1, TimeOver = 2, LeftForMap = 3, LeftForMenu = 4 };

    int timeLeft = 0;
    int hintsUsed = 0;
    int helpPressed = 0;
    int result = Left;
    int penaltyCount = 0;
};

// Called when levels start and end. This one records nothing.
class BaseStatistics {
public:
    virtual ~BaseStatistics() = default;
    virtual void LevelStart(const std::string& /*scene*/) {}
    virtual void LevelEnd(const LevelResult&) {}
};
