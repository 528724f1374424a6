#include "platform/system/Time.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <thread>

#include "platform/system/Threads.h"

namespace platform {
namespace {

constexpr uint64_t StartNanoseconds = 100'000'000'000;
constexpr double LongestSlice = 10;  // changed pictures wait no longer than this

std::atomic<bool> testing{false};
std::atomic<uint64_t> testNanoseconds{0};
std::function<void()> idleWork;

std::chrono::steady_clock::time_point Start() {
    static const auto start = std::chrono::steady_clock::now();
    return start;
}

}

uint64_t Nanoseconds() {
    if (testing) return testNanoseconds;
    std::chrono::nanoseconds passed = std::chrono::steady_clock::now() - Start();
    return StartNanoseconds + uint64_t(passed.count());
}

uint32_t Milliseconds() { return uint32_t(Nanoseconds() / 1'000'000); }

void Sleep(double milliseconds) {
    milliseconds = milliseconds > 0 ? std::min(milliseconds, 1e9) : 0;
    bool onMainThread = IsMainThread();
    if (onMainThread && idleWork) idleWork();
    if (onMainThread && testing) {
        testNanoseconds += uint64_t(milliseconds * 1e6);
        return;
    }
    using namespace std::chrono;
    auto end = steady_clock::now() + duration_cast<steady_clock::duration>(duration<double, std::milli>(milliseconds));
    auto slice = duration_cast<steady_clock::duration>(duration<double, std::milli>(LongestSlice));
    while (onMainThread && idleWork && end - steady_clock::now() > slice) {
        std::this_thread::sleep_for(slice);
        idleWork();
    }
    std::this_thread::sleep_until(end);
}

std::time_t SecondsSince1970() { return std::time(nullptr); }

std::tm LocalTime() {
    std::time_t now = SecondsSince1970();
    std::tm local{};
    localtime_r(&now, &local);
    return local;
}

void SetIdleWork(std::function<void()> work) { idleWork = std::move(work); }

TestClock::TestClock(uint32_t start) {
    testNanoseconds = uint64_t(start) * 1'000'000;
    testing = true;
}

TestClock::~TestClock() { testing = false; }

void TestClock::Advance(double milliseconds) { testNanoseconds += uint64_t(milliseconds * 1e6); }

}
