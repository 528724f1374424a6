#pragma once
#include <gmock/gmock.h>

#include <cstdlib>

// ORVESSA_SEEDS=100 plays that many games instead of a few.
inline auto Seeds() {
    const char* wanted = std::getenv("ORVESSA_SEEDS");
    return testing::Range(1u, 1 + (wanted ? unsigned(std::atoi(wanted)) : 3));
}

// A mistake in a level file: the good text, what replaces it, and what must be reported.
struct Mistake {
    const char *text, *by, *told;
};
