#pragma once
#include <string>

#include "tests/player/SampleGame.h"

// What may happen to a file that people edit.
struct Damage {
    enum Kind { Missing, Empty, Cut, Numbers };

    const char* name;
    Kind kind;
    const char* number = "";

    // The first round cuts in half and changes all numbers. Since one wrong number can hide what another would do,
    // later rounds change only some, and cut elsewhere.
    void Do(const SampleGame& game, const std::string& file, int round) const;
};

inline constexpr Damage cMissing{"missing", Damage::Missing}, cEmpty{"empty", Damage::Empty}, cCut{"cut", Damage::Cut};
inline constexpr Damage cZero{"zero", Damage::Numbers, "0"}, cNegative{"negative", Damage::Numbers, "-1"};
inline constexpr Damage cHuge{"huge", Damage::Numbers, "2000000000"};
inline constexpr Damage cDamages[] = {cMissing, cEmpty, cCut, cZero, cNegative, cHuge};
