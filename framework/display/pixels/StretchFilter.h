#pragma once
#include <cstddef>
#include <cstdint>
#include <vector>

namespace Lumo {

// What a stretched row or column is made of: place k is the sum of the source's positions First()[k] + tap, each times
// Weights(tap)[k], for every tap.
class StretchFilter {
public:
    // The part of the source that begins at `from` fills all places. The source has `size` positions, numbered from
    // `origin`; one that counts in full weighs `one`.
    StretchFilter(double from, double length, int origin, int size, int places, int one);

    int Taps() const { return taps; }  // even, so that they can be taken in pairs
    int Places() const { return places; }
    const int* First() const { return first.data(); }  // some taps may lie past the last position, with no weight
    const uint32_t* Weights(int tap) const { return &weights[size_t(tap) * places]; }

private:
    void Shrink(double start, double ratio, int size, int one);
    void Enlarge(double from, double step, int origin, int size, int one);
    void Add(int place, int position, int weight);

    int places;
    int taps = 2;
    std::vector<int> first;
    std::vector<uint32_t> weights;
};

}
