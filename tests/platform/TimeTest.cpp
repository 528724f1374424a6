#include "platform/system/Time.h"

#include <gtest/gtest.h>
#include <atomic>

#include "platform/system/Threads.h"

using namespace platform;

TEST(Time, SleepKeepsItsTimeAndWorksMeanwhile) {
    EXPECT_GE(Milliseconds(), 1000u);
    int shown = 0;
    SetIdleWork([&] { ++shown; });
    uint64_t start = Nanoseconds();
    Sleep(35);
    double passed = double(Nanoseconds() - start) / 1e6;
    SetIdleWork(nullptr);
    EXPECT_GE(passed, 35);
    EXPECT_LT(passed, 60);
    EXPECT_GE(shown, 3);
    Sleep(-5);
}

TEST(Time, TestClockMovesWithSleepAndWraps) {
    TestClock clock(0xFFFFFFFF);
    Sleep(0.5);
    EXPECT_EQ(Milliseconds(), 0xFFFFFFFF);
    Sleep(0.5);
    EXPECT_EQ(Milliseconds(), 0u);
    clock.Advance(3600000);
    EXPECT_EQ(Milliseconds(), 3600000u);
}

TEST(TimeThread, ThreadsStartOrSaySo) {
    std::atomic<int> state{0};
    EXPECT_TRUE(StartThread("a name longer than allowed", [&] { state = IsMainThread() ? 2 : 1; }));
    while (state == 0) Sleep(1);
    EXPECT_EQ(state, 1);
    EXPECT_TRUE(IsMainThread());
    RefuseThreads(true);
    EXPECT_FALSE(StartThread("refused", [&] { state = 3; }));
    RefuseThreads(false);
}
