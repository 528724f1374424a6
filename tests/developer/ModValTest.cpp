#include <gmock/gmock.h>

#include "framework/app/developer/ModVal.h"
#include "framework/app/developer/TweakSource.h"
#include "tests/TempFolder.h"

using namespace Lumo;

static std::string Constants();

TEST(ModValTest, ReadsLiterals) {
    const struct {
        const char* text;
        int integer;
        double real;
    } cases[] = {{"0x1F)", 31, 0},
                 {"-7) + 1", -7, 0},
                 {"0xFF000000)", int(0xFF000000), 0},
                 {"2.5f)", 0, 2.5},
                 {"-.5)", 0, -0.5}};
    for (const auto& [text, integer, real] : cases) {
        const auto value = ParseTweakLiteral(text);
        ASSERT_TRUE(value) << text;
        EXPECT_EQ(value->integer, integer);
        EXPECT_EQ(value->real, real);
    }
    EXPECT_EQ(ParseTweakLiteral("\"a)\\\"\\n\" rest")->text, "a)\"\n");
    for (const char* text : {"-0x1F)", "1e5)", "7 )", "7", "name)", "\"open", "\"\\q\")", ")"})
        EXPECT_FALSE(ParseTweakLiteral(text)) << text;
}

TEST(ModValTest, FindsSitesOutsideCommentsAndStrings) {
    const std::pair<const char*, const char*> cases[] = {
        {" M(1) SUM(2) M3(3) M0(4)\nM(5) =M(6)", "1:1 1:3 2:6 "},
        {"/* M(1)\n */ M(2) // M(3) \\\n M(4)\n \" M(5)\\\n\" '\"' M(6)", "2:2 5:6 "},
        {"\n\"open\n\"", "ERROR in a.cpp on line 2: Error parsing quotes"},
        {"/* open", "ERROR in a.cpp on line 1: Error parsing c comment"},
        {"// on \\\n", "ERROR in a.cpp on line 1: Error parsing c++ comment"}};
    for (const auto& [source, expected] : cases) {
        std::string found;
        const std::string error = FindTweakSites("a.cpp", source, [&](int line, std::string_view rest) {
            found += std::to_string(line) + ":" + rest[0] + " ";
            return true;
        });
        EXPECT_EQ(found + error, expected);
    }
}

// In a process of its own, since a changed constant stays changed.
TEST(ModValTest, AConstantFollowsItsSource) {
    TempFolder folder;
    const auto tweak = [&] {
        const auto reparse = [&](const char* source, int hoursAhead) {
            folder.Write("tweaked.cpp", source);
            std::filesystem::last_write_time("tweaked.cpp",
                                             std::chrono::file_clock::now() + std::chrono::hours(hoursAhead));
            const bool changed = ReparseModValues();
            std::cerr << changed << " " << Constants() << ";";
        };
        reparse("", 1);
        reparse(" M(20), M1(4)\n M(\"new\")", 1);
        reparse(" M(21), M1(4)\n M(\"new\")", 0);
        reparse(" M(22), M1(four)", 2);
        std::_Exit(0);
    };
    EXPECT_EXIT(tweak(), testing::ExitedWithCode(0),
                "none.0 1 2.500000 old;1 20 4.000000 new;.*No file changes.*tweaked.cpp.0 21 .*"
                "ERROR in tweaked.cpp on line 1.  Parsing Error..0 22 4.000000 new;");
}

// clang-format off
#line 1 "tweaked.cpp"
static std::string Constants() { return std::to_string(M(1)) + " " + std::to_string(M1(2.5)) + " " +
                                        M("old"); }
