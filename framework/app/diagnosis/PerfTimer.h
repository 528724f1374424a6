#pragma once
#include <cstdint>

// A stopwatch in milliseconds.
class PerfTimer {
public:
    void Start();
    void Stop();
    double GetDuration();  // up to now while it runs

private:
    void CalcDuration();

    uint64_t start = 0;  // nanoseconds
    double duration = 0;
    bool running = false;
};
