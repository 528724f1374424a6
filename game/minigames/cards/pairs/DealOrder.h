#pragma once
#include <vector>

struct CardIdentity {
    int value, suit;
};

// How the random order is rigged.
enum class DealKind {
    Free,
    Loss,  // three of a kind come first, and so lie on top of each other
    Win,   // no value twice in one of the usual table's seven groups
};

std::vector<CardIdentity> MakeDealOrder(DealKind kind);  // all 52
