#pragma once
#include <cstdint>
#include <ctime>
#include <functional>

// One clock for the whole program; tests set it and everything that waits follows.
namespace platform {

uint32_t Milliseconds();  // wraps; never below 1000 at start, since 0 means "not started" to its readers
uint64_t Nanoseconds();
void Sleep(double milliseconds);  // on the main thread it also shows changed pictures while it waits

std::time_t SecondsSince1970();
std::tm LocalTime();

// What Sleep does in between on the main thread; the window layer sets it.
void SetIdleWork(std::function<void()> work);

// A clock that moves only when told to or when the main thread sleeps; other threads sleep in real time.
class TestClock {
public:
    explicit TestClock(uint32_t start = 100000);
    ~TestClock();
    TestClock(const TestClock&) = delete;
    TestClock& operator=(const TestClock&) = delete;
    void Advance(double milliseconds);
};

}
