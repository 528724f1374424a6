#include "game/search/charge/Charge.h"

#include <cmath>

#include "game/shell/Tarvik2App.h"

float Charge::CostOf(const std::string& hintType) const {
    const auto found = app.HintCosts.find(hintType);
    return found == app.HintCosts.end() ? 0 : found->second;
}

void Charge::Pay(float cost) { app.AddMana(-cost); }
void Charge::Refill(float seconds) { app.AddMana(app.ManaGrow * seconds); }
void Charge::RewardFind() { app.AddMana(std::trunc(app.ManaBonus)); }
void Charge::PenaliseClicks() { app.AddMana(-app.ManaPenalty); }
