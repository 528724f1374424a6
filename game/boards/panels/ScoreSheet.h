#pragma once
#include <algorithm>
#include <array>
#include <cstdint>

inline int LimitScore(int64_t points) { return int(std::clamp<int64_t>(points, INT32_MIN, INT32_MAX)); }

// What a won level is worth: four rows of things found and one of time left, on top of the score so far.
struct ScoreSheet {
    static constexpr int TimeRow = 4, TotalRow = 5;

    int GetTotal(int rowsCounted = TotalRow) const {
        constexpr int worth[] = {1000, 300, 500, 300, 1};
        int64_t total = start;
        for (int row = 0; row < rowsCounted; ++row)
            if (Counts(row)) total += int64_t(values[size_t(row)]) * worth[row];
        return LimitScore(total);
    }
    bool Counts(int row) const { return !(relaxed && row == TimeRow); }

    std::array<int, TotalRow> values{};
    int start = 0;
    bool relaxed = false;
};
