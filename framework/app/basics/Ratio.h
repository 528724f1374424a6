#pragma once

// A ratio of two whole numbers in lowest terms.
struct Ratio {
    int num = 1;
    int den = 1;

    Ratio() = default;
    Ratio(int num, int den) { Set(num, den); }
    void Set(int newNum, int newDen);  // 0:0 stays 0:0
    friend bool operator==(const Ratio&, const Ratio&) = default;
};
