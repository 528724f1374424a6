#include "framework/app/basics/MersenneTwister.h"

void MersenneTwister::Seed(uint32_t seed) {
    std::lock_guard guard(lock);
    state[0] = seed ? seed : 4357;
    for (uint32_t i = 1; i < Size; ++i) state[i] = 1812433253u * (state[i - 1] ^ state[i - 1] >> 30) + i;
    index = Size;
}

void MersenneTwister::Regenerate() {
    constexpr int Middle = 397;
    for (int i = 0; i < Size; ++i) {
        uint32_t mixed = (state[i] & 0x80000000u) | (state[(i + 1) % Size] & 0x7FFFFFFFu);
        state[i] = state[(i + Middle) % Size] ^ mixed >> 1 ^ (mixed & 1 ? 0x9908B0DFu : 0);
    }
    index = 0;
}

uint32_t MersenneTwister::Next() {
    std::lock_guard guard(lock);
    if (index >= Size) Regenerate();
    uint32_t value = state[index++];
    value ^= value >> 11;
    value ^= value << 7 & 0x9D2C5680u;
    value ^= value << 15 & 0xEFC60000u;
    value ^= value >> 18;
    return value & 0x7FFFFFFFu;
}
