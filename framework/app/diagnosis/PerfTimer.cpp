#include "framework/app/diagnosis/PerfTimer.h"

#include "platform/system/Time.h"

void PerfTimer::Start() {
    running = true;
    start = platform::Nanoseconds();
}

void PerfTimer::Stop() {
    if (running) CalcDuration();
    running = false;
}

double PerfTimer::GetDuration() {
    if (running) CalcDuration();
    return duration;
}

void PerfTimer::CalcDuration() { duration = double(platform::Nanoseconds() - start) / 1e6; }
