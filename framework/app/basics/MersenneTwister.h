#pragma once
#include <cstdint>
#include <mutex>

// The framework's random numbers (MT19937 with 31 bits). One generator serves all threads.
class MersenneTwister {
public:
    explicit MersenneTwister(uint32_t seed = 0) { Seed(seed); }

    void Seed(uint32_t seed);  // 0 means 4357
    uint32_t Next();           // 0 to 2147483647
    uint32_t NextBelow(uint32_t range) { return range ? Next() % range : 0; }
    float NextFloat(float scale) { return float(Next() / 2147483647.0 * scale); }  // 0 to scale, both included

private:
    static constexpr int Size = 624;

    void Regenerate();

    std::mutex lock;
    uint32_t state[Size];
    int index = Size;
};
