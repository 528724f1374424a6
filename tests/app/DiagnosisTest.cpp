#include <algorithm>
#include <sstream>
#include <thread>

#include <gtest/gtest.h>

#include "framework/app/LumoAppBase.h"
#include "framework/app/diagnosis/Logger.h"
#include "framework/app/diagnosis/MemoryLeakTracker.h"
#include "framework/app/diagnosis/PerfTimer.h"
#include "framework/app/diagnosis/Profiler.h"
#include "platform/system/Time.h"
#include "tests/TempFolder.h"

TEST(Diagnosis, LogIsATable) {
    TempFolder folder;
    {
        Lumo::Logger log(L"log\u00E9.html");
        for (int i = 0; i < 9; ++i) log.WriteRow("Sound", i, "%s", "text");
        log.WriteRow("Sound", 3, "%s <b>&!", std::string(300, 'x').c_str());
        std::string text = folder.Read("log\xC3\xA9.html");
        EXPECT_TRUE(text.ends_with("<tr><td>9</td><td>Sound</td><td>Error</td><td>" + std::string(300, 'x') +
                                   " &lt;b&gt;&amp;!</td></tr>\n"));
        EXPECT_NE(text.find("<tr><td>7</td><td>Sound</td><td>Report</td><td>text</td></tr>\n"), std::string::npos);
    }
    EXPECT_TRUE(folder.Read("log\xC3\xA9.html").ends_with("</tr>\n</table></body></html>\n"));
    Lumo::Logger(L"none/log.html").WriteRow("Sound", 1, "dropped");
}

TEST(Diagnosis, TimerAndProfiler) {
    platform::TestClock clock;
    PerfTimer timer;
    EXPECT_EQ(timer.GetDuration(), 0);
    timer.Start();
    clock.Advance(20);
    EXPECT_DOUBLE_EQ(timer.GetDuration(), 20);
    timer.Stop();
    clock.Advance(20);
    EXPECT_DOUBLE_EQ(timer.GetDuration(), 20);

    StartProfiling();
    clock.Advance(100);
    StopProfiling();
    EXPECT_EQ(GetProfileReport(), "Total Time: 100.00\n");

    StartProfiling();
    for (int time : {10, 30}) {
        AddProfileSample("Draw", true);
        AddProfileSample("draw", true);
        clock.Advance(time);
        AddProfileSample("draw", false);
        AddProfileSample("Draw", false);
    }
    AddProfileSample("never begun", false);
    clock.Advance(40);
    StopProfiling();
    EXPECT_EQ(GetProfileReport(), "Total Time: 80.00\nDraw (4 calls, %50.00 time): 40.00 (10.00 avg, 30.00 longest)\n");
}

TEST(Diagnosis, LeakReport) {
    TempFolder folder;
    MemoryLeakTracker tracker;
    char blocks[3];
    tracker.Add(blocks, "a.cpp", 1, 1);
    tracker.Add(blocks + 1, "b.cpp", 2, 2048);
    tracker.Add(blocks + 2, "c.cpp", 3, 5);
    tracker.Remove(blocks + 2);
    tracker.DumpLeaks();
    std::string report = folder.Read("mem_leaks.txt");
    EXPECT_TRUE(report.starts_with("Memory Leak Report for ")) << report;
    EXPECT_TRUE(report.ends_with("a.cpp(1) : Leak 1 byte\nb.cpp(2) : Leak 2048 bytes\n" + std::string(59, '-') +
                                 "\nTotal Unfreed: 2049 bytes (2KB)\n\n"))
        << report;
}

TEST(LoggerThreads, EveryRowHasItsOwnNumber) {
    TempFolder folder;
    {
        Lumo::Logger log(L"log.html");
        const auto write = [&] {
            for (int i = 0; i < 2000; ++i) log.WriteRow("Test", Lumo::Logger::Debug, "row");
        };
        std::jthread other(write);
        write();
    }
    std::istringstream rows(folder.Read("log.html"));
    std::string row;
    std::getline(rows, row);
    for (int i = 0; i < 4000; ++i)
        ASSERT_TRUE(std::getline(rows, row) && row.starts_with("<tr><td>" + std::to_string(i) + "<")) << row;
}

TEST(LoggerThreads, TheApplicationsLogKeepsEveryLine) {
    TempFolder folder;
    Lumo::LumoAppBase app;
    app.logFileName = "app.log";
    const auto write = [&] {
        for (int i = 0; i < 100; ++i) app.WriteToLogFile("line");
    };
    {
        std::jthread other(write);
        write();
    }
    const std::string log = folder.Read("app.log");
    EXPECT_EQ(std::ranges::count(log, '\n'), 200);
}
