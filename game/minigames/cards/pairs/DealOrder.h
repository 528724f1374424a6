#pragma once
#include <vector>

struct CardIdentity {
    int value, suit;
};

// How far chance is helped.
enum class DealKind {
    Free,
    Loss,  // three of a value come first, and so lie on each other
    Win,   // no value twice in one of the usual table's seven groups
};

std::vector<CardIdentity> MakeDealOrder(DealKind kind);  // all 52
