#pragma once
#include <string>

class Tarvik2App;

// The rules of the charge that hints are paid from. The application keeps it from level to level, with the numbers of
// "pellan2/globals.xml".
class Charge {
public:
    static constexpr int cPenaltyClicks = 4;  // wrong ones in a row, the last of which costs

    explicit Charge(Tarvik2App& app) : app(app) {}

    float CostOf(const std::string& hintType) const;  // nothing for an unknown one
    void Pay(float cost);
    void Refill(float seconds);
    void RewardFind();
    void PenaliseClicks();

private:
    Tarvik2App& app;
};
