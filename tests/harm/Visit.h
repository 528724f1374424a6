#pragma once
#include <optional>
#include <string>

#include "tests/harm/Trials.h"
#include "tests/player/SampleGame.h"

// A short stay in one level, which expects a way out of it, and no win without a move.
struct Visit {
    enum Manner {
        Leaving,   // looks around, opens the options, and goes
        Cheating,  // wins by the developers' key, for the files of a level's end
        Starting,  // comes through the splash screen
        ManagingPlayers,
        HavingCardsRead,
        OpeningRareDialogs,
    };

    SampleLevel level;
    Manner manner;

    struct Outcome {
        std::string errors;
        bool isWon;
    };
    Outcome Make(const SampleGame& game) const;
};

// The first, second or later visit that opens a file of the sample game, found by making the visits. None when there
// are fewer.
std::optional<Visit> FindReader(const std::string& file, int number);
