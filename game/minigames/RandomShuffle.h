#pragma once
#include <utility>

#include "game/graphic/Numbers.h"

// Puts a vector or span in a random order with the game's own generator, so that a seed repeats it.
template <class List> void RandomShuffle(List& list) {
    for (int i = 1; i < int(list.size()); ++i) std::swap(list[size_t(i)], list[size_t(RandomBelow(i + 1))]);
}
