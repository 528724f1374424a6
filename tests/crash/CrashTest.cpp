#include <gmock/gmock.h>

#include <chrono>
#include <thread>

#include "framework/app/basics/Helpers.h"
#include "framework/app/crash/CrashReporter.h"
#include "framework/app/crash/MapSymbols.h"
#include "framework/app/demo/DemoFile.h"
#include "platform/crash/Symbols.h"
#include "platform/files/Files.h"
#include "platform/system/Modules.h"
#include "platform/system/Threads.h"
#include "tests/app/TestApp.h"

using testing::AllOf;
using testing::ContainsRegex;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

// The faults are real, and happen in a child process: this program, with CRASH naming one of them.
#define AS_WRITTEN __attribute__((noinline, no_sanitize("undefined", "address")))
volatile int zero = 0;

AS_WRITTEN void WriteNowhere() { *reinterpret_cast<volatile int*>(intptr_t(zero)) = 1; }
AS_WRITTEN void DivideByZero() { zero = 7 / zero; }
AS_WRITTEN void ThrowAway() { throw std::runtime_error("uncaught"); }
AS_WRITTEN void CallNowhere() {
    reinterpret_cast<void (*)()>(intptr_t(zero))();
    zero = 0;
}
AS_WRITTEN void Recurse() {
    if (!zero) Recurse();
    zero = 0;
}

// The C library notices, and aborts while it holds the heap's lock.
AS_WRITTEN void FreeTwice() {
    void* volatile block = std::malloc(5000);
    void* volatile behind = std::malloc(5000);
    for (int times = zero; times < 2; ++times) std::free(block);
    std::free(behind);
}

struct BrokenApp : TestApp {
    explicit BrokenApp(void (*whenAsked)()) : whenAsked(whenAsked) {}
    std::string GetCrashInfo() override {
        whenAsked();
        return "";
    }
    void (*whenAsked)();
};

void CrashWhileAsked(void (*whenAsked)()) {
    const BrokenApp app(whenAsked);
    WriteNowhere();
}

void CrashInAThread(void (*fault)()) {
    platform::StartThread("broken", fault);
    std::this_thread::sleep_for(std::chrono::seconds(20));
}

void CrashWhileRecording() {
    TestApp app;
    app.Init();
    app.ParseCmdLineParams("-record");
    app.updateCount = 77;
    app.ParseCmdLineParams("-crash");
}

const std::map<std::string, void (*)()> cCrashes{
    {"address", WriteNowhere},
    {"division", DivideByZero},
    {"stack", Recurse},
    {"exception", ThrowAway},
    {"call", CallNowhere},
    {"heap", FreeTwice},
    {"thread-address", [] { CrashInAThread(WriteNowhere); }},
    {"thread-stack", [] { CrashInAThread(Recurse); }},
    {"thread-exception", [] { CrashInAThread(ThrowAway); }},
    {"both", [] { CrashWhileAsked([] { platform::StartThread("second", DivideByZero), platform::Sleep(200); }); }},
    {"again", [] { CrashWhileAsked(DivideByZero); }},
    {"stuck", [] { CrashWhileAsked([] { std::this_thread::sleep_for(std::chrono::hours(1)); }); }},
    {"recording", CrashWhileRecording},
    {"no-symbols", [] {
         const platform::ReplacedSymbol missing("IMAGEHLP.DLL");
         WriteNowhere();
     }}};

int main(int count, char** arguments) {
    if (const char* crash = std::getenv("CRASH")) {
        if (const char* server = std::getenv("CRASH_SERVER")) CrashReporter::reportServer = server;
        CrashReporter::Install();
        cCrashes.at(crash)();
        return 0;
    }
    testing::InitGoogleMock(&count, arguments);
    return RUN_ALL_TESTS();
}

class CrashTest : public testing::Test {
protected:
    // Returns "crash.txt", which the program must also show when it has restarted.
    std::string Crash(const std::string& kind) {
        platform::DeleteFile("crash.txt");
        const int status =
            std::system(("CRASH=" + kind + " timeout 30 " + platform::ExecutablePath() + " 2>shown.txt").c_str());
        EXPECT_EQ(WEXITSTATUS(status), 70) << kind;
        EXPECT_THAT(folder.Read("shown.txt"),
                    HasSubstr("An unexpected error has occured!\n" + folder.Read("crash.txt")))
            << kind;
        return folder.Read("crash.txt");
    }

    TempFolder folder;
};

TEST_F(CrashTest, NamesTheFaultAndTheFunction) {
    const char *access = "Exception: Access Violation (code 0xc0000005) at address ",
               *overflow = "Exception: Stack Overflow", *uncaught = "Unknown exception: (code 0xe06d7363) at address ";
    const struct {
        const char *kind, *start, *function;
    } cases[] = {{"address", access, " WriteNowhere()+"},
                 {"division", "Exception: Integer Divide by Zero", " DivideByZero()+"},
                 {"stack", overflow, " Recurse()+"},
                 {"exception", uncaught, " ThrowAway()"},
                 {"call", access, " main+"},
                 {"thread-address", access, " WriteNowhere()+"},
                 {"thread-stack", overflow, " Recurse()+"},
                 {"thread-exception", uncaught, " ThrowAway()"},
                 {"both", access, " CrashWhileAsked("}};
    for (const auto& [kind, start, function] : cases)
        EXPECT_THAT(Crash(kind), AllOf(StartsWith(start), HasSubstr(function), HasSubstr("\r\nSystem: Linux ")))
            << kind;
}

#ifndef __SANITIZE_ADDRESS__
TEST_F(CrashTest, DoesWithoutTheHeapThatBroke) { EXPECT_THAT(Crash("heap"), HasSubstr(" FreeTwice()+")); }
#endif

TEST_F(CrashTest, LaysTheReportOut) {
    EXPECT_THAT(
        Crash("address"),
        AllOf(ContainsRegex("\r\nModule: test_crash\r\nLogical Address: 00[0-9A-F]{2}:[0-9A-F]{8}\r\n\r\n[0-9A-F]{16} "
                            "[0-9A-F]{16} Write"),
              HasSubstr("\r\nParams: "), HasSubstr(" main+"), HasSubstr("  RBP:0000"), Not(HasSubstr("Product:"))));
    EXPECT_THAT(Crash("call"), HasSubstr("Module: \r\nLogical Address: 0000:00000000"));
    EXPECT_THAT(Crash("no-symbols"), ContainsRegex("([0-9A-F]{16}  [0-9A-F]{16}  [0-9A-F:]{13} test_crash\r\n){2}"));
}

TEST_F(CrashTest, LeavesAShortReportWhenTheReporterBreaksOrSticks) {
    for (const char* kind : {"again", "stuck"})
        EXPECT_THAT(Crash(kind), AllOf(StartsWith("Exception: Access Violation"), Not(HasSubstr("Module:")))) << kind;
}

TEST_F(CrashTest, DescribesTheApplicationAndSavesItsDemo) {
    EXPECT_THAT(Crash("recording"), HasSubstr("\r\n\r\nProduct: TestApp\r\nVersion: \r\nTime Loaded: 00:00:0"));
    Lumo::DemoFile demo;
    std::string error;
    EXPECT_TRUE(demo.Read("Company/TestApp/lumoapp.dmo", "", error)) << error;
    EXPECT_EQ(demo.demoEndUpdate, 77);
    EXPECT_FALSE(platform::FileExists("Company/TestApp/settings.ini"));
}

TEST_F(CrashTest, TakesNamesAndLinesFromAMapFile) {
    folder.Write("a.map", " 0001:00001000       _ZN5Board4DrawEv 00401000 f\r\n"
                          " 0001:00002000       at0001:00002000 00402000 f\n"
                          " 0002:00000100       last 00403000 f\n"
                          "Line numbers for a.obj(src/a (1).cpp) segment .text\n"
                          "    10 0001:00001000    12 0001:00001230    13 0001:00001300    14 0001:00001400\n");
    const std::pair<std::string, std::string> cases[] = {
        {"At 0001:00001234.", "At Board::Draw()+0x234\r\n    src/a (1).cpp line 12 +0x4."},
        {"0001:00002000 0002:00000100", "at0001:00002000 last"},
        {"0001:00000010 0002:00000010 0001:0000123X", "0001:00000010 0002:00000010 0001:0000123X"}};
    for (auto [report, expected] : cases) {
        ResolveMapSymbols(report, platform::UnDecorateSymbolName);
        EXPECT_EQ(report, expected);
    }
}
