#pragma once
#include <gmock/gmock.h>

#include <cstdlib>

// ORVESSA_SEEDS=100 plays that many games in place of a few.
inline auto Seeds() {
    const char* wanted = std::getenv("ORVESSA_SEEDS");
    return testing::Range(1u, 1 + (wanted ? unsigned(std::atoi(wanted)) : 3));
}

// A mistake in a level file: what stood there, what stands there now, and what must be told.
struct Mistake {
    const char *text, *by, *told;
};
