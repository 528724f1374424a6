#include "framework/display/pixels/StretchFilter.h"

#include <algorithm>

namespace Lumo {

StretchFilter::StretchFilter(double from, double length, int origin, int size, int places, int one)
    : places(places), first(places, -1) {
    if (places <= length) Shrink(places / length * (origin - from), places / length, size, one);
    else Enlarge(from, places == 1 ? length : std::max(0.0, (length - 1) / (places - 1)), origin, size, one);
    std::replace(first.begin(), first.end(), -1, 0);
}

// Every position is spread over the one or two places that it covers.
void StretchFilter::Shrink(double start, double ratio, int size, int one) {
    weights.resize(size_t(1 / ratio + 4) * places);
    for (int position = 0; position < size; ++position) {
        const double from = start + 1 + ratio * position;  // 1 more than the place, so that truncation rounds down
        const int place = int(from), next = int(from + ratio);
        if (place == next) {
            Add(place - 1, position, int(ratio * one));
        } else {
            Add(place - 1, position, int((next - from) * one));
            Add(next - 1, position, int((ratio + from - next) * one));
        }
    }
}

// Every place lies between two positions.
void StretchFilter::Enlarge(double from, double step, int origin, int size, int one) {
    weights.resize(size_t(2) * places);
    for (int place = 0; place < places; ++place) {
        const double at = from + step * place;
        const int position = int(at) - origin, weight = int((1 - (at - int(at))) * one);
        if (at < origin || position >= size) continue;  // outside the picture
        Add(place, position, weight);
        first[place] = position;
        Add(place, std::min(position + 1, size - 1), one - weight);
    }
}

void StretchFilter::Add(int place, int position, int weight) {
    if (place < 0 || place >= places || weight == 0) return;
    if (first[place] < 0) first[place] = position;
    const int tap = position - first[place];
    weights[size_t(tap) * places + place] += weight;
    taps = std::max(taps, (tap + 2) / 2 * 2);
}

}
