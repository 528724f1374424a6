#pragma once
#include <string>

class Tarvik2App;

// The rules of the charge that hints are paid from. The application keeps the charge from level to level, and the
// numbers from "pellan2/globals.xml".
class Charge {
public:
    static constexpr int cPenaltyClicks = 4;  // wrong ones in a row, the last of which costs

    explicit Charge(Tarvik2App& app) : app(app) {}

    float CostOf(const std::string& hintType) const;  // 0 for an unknown one
    void Pay(float cost);
    void Refill(float seconds);
    void RewardFind();
    void PenaliseClicks();

private:
    Tarvik2App& app;
};
