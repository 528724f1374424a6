#include "framework/app/basics/Helpers.h"

#include <gtest/gtest.h>

#include "framework/app/basics/MersenneTwister.h"
#include "tests/TempFolder.h"

TEST(Helpers, NumbersFromText) {
    const struct {
        const char* text;
        bool valid;
        int value;
    } whole[] = {{"0x1F", true, 31},
                 {"0X1f", true, 31},
                 {"-x10", true, -16},
                 {"-0x10", false, 0},
                 {"x10", false, 0},
                 {"+5", false, 0},
                 {"12a", false, 0},
                 {"1 ", false, 0},
                 {"-", true, 0},
                 {"0x", true, 0},
                 {"", false, 0},
                 {"-2147483648", true, INT32_MIN},
                 {"99999999999999999999999", true, INT32_MAX},
                 {"0xFF8040C0", true, int(0xFF8040C0)}};
    for (const auto& test : whole) {
        int value = 5, wide = 5;
        EXPECT_EQ(StringToInt(test.text, value), test.valid) << test.text;
        EXPECT_EQ(StringToInt(NarrowToWide(test.text), wide), test.valid) << test.text;
        EXPECT_TRUE(value == test.value && wide == test.value) << test.text;
    }
    const struct {
        const char* text;
        bool valid;
        double value;
    } real[] = {{"3.25", true, 3.25}, {"3.2.5", false, 0}, {"12.", true, 12}, {".5", true, 0.5}, {"-.5", true, -0.5},
                {"1e5", false, 0},    {"+1", false, 0},    {"-", true, 0},    {"", false, 0}};
    for (const auto& test : real) {
        double value = 5;
        EXPECT_EQ(StringToDouble(test.text, value), test.valid) << test.text;
        EXPECT_DOUBLE_EQ(value, test.value) << test.text;
    }
}

TEST(Helpers, Texts) {
    for (size_t length : {0, 160, 161, 2000000})
        EXPECT_EQ(StrFormat("%s", std::string(length, 'x').c_str()).size(), length);
    EXPECT_EQ(Upper(std::string("ab\xC3\xA9")), "AB\xC3\xA9");
    EXPECT_EQ(Lower(std::wstring(L"AB\u0420")), L"ab\u0420");
    EXPECT_EQ(Trim(" \t a b\r\n"), "a b");
    EXPECT_EQ(Trim(" \n"), "");
    EXPECT_EQ(WideToNarrow(NarrowToWide("a\xFF")), "a\xFF");
    EXPECT_EQ(WideToNarrow(L"a\u0420"), "");
    EXPECT_EQ(XmlDecode(std::string("a&lt;b&zz;c&")), "a<b&c&");
    EXPECT_EQ(XmlDecode(std::wstring(L"&quot;&apos;&nbsp;&cr;&#33;&amp;lt;")), L"\"' \n&&lt;");
    EXPECT_EQ(StrFindNoCase("The Lantern", "lan"), 4);
    EXPECT_EQ(StrFindNoCase("a", ""), 0);
    EXPECT_EQ(StrFindNoCase("", ""), -1);
    const std::pair<int, const char*> numbers[] = {
        {0, "0"}, {999, "999"}, {1000, "1,000"}, {1200000, "1,200,000"}, {-5, ""}};
    for (auto& [number, text] : numbers) EXPECT_EQ(CommaSeparate(number), text);
}

TEST(Helpers, Paths) {
    const char* resolved[][3] = {
        {"../data/x.png", "C:\\game\\bin\\", "C:\\game\\data\\x.png"},
        {"a/../b", "C:\\g\\", "C:\\g\\a\\..\\b"},
        {"\\x", "C:\\g\\h", "C:\\x"},
        {"./a", "C:/g", "C:/g/a"},
        {"D:\\y", "C:\\g", "D:\\y"},
        {"/x/y", "/home/g", "/x/y"},
        {"../../../x", "a/b", "../x"},
        {"x", "", "x"},
        {"../../x", "/g", "/x"},
    };
    for (auto& [path, base, result] : resolved) EXPECT_EQ(ResolvePath(path, base), result);
    EXPECT_EQ(GetFileNameNoExt("dir.old/readme"), "readme");
    EXPECT_EQ(GetFileNameNoExt("a\\b.c/d.e"), "d");
    EXPECT_EQ(GetFileNameNoExt(".hidden"), "");
    EXPECT_EQ(GetFileDir("file.txt") + GetFileDir("/file.txt"), "");
    EXPECT_EQ(GetFileDir("a\\b/c"), "a\\b");
    EXPECT_EQ(AddTrailingSlash("a") + AddTrailingSlash("a/") + AddTrailingSlash(""), "a\\a/");
    SetAppDataFolder("/home/player");
    EXPECT_EQ(GetAppDataFolder(), "/home/player\\");
    SetAppDataFolder("");
    EXPECT_EQ(GetAppDataFolder(), "");
}

TEST(Helpers, FolderTrees) {
    TempFolder folder;
    MakeDirectories("a\\b/c\\");
    folder.Write("a/b/file", "x");
    folder.Write("outside/file", "x");
    std::filesystem::create_directory_symlink(folder.path / "outside", "a/link");
    EXPECT_GT(GetFileDate("a\\b\\FILE"), 1577836800);
    EXPECT_EQ(GetFileDate("none"), 0);
    EXPECT_TRUE(DeleteTree("a\\"));
    EXPECT_FALSE(std::filesystem::exists("a"));
    EXPECT_EQ(folder.Read("outside/file"), "x");
    EXPECT_FALSE(DeleteTree("missing"));
    EXPECT_FALSE(DeleteTree("."));
}

TEST(Helpers, RandomNumbers) {
    MersenneTwister generator;
    for (uint32_t seed : {0, 4357}) {
        for (uint32_t expected : {2146374468, 699692587, 1213834231}) EXPECT_EQ(generator.Next(), expected);
        generator.Seed(seed);
    }
    generator.Seed(5489);
    EXPECT_EQ(generator.Next(), 1351727964u);
    SRand(5489);
    EXPECT_EQ(Rand(1000), 964);
    for (int i = 0; i < 1000; ++i) {
        float value = Rand(2.0f);
        EXPECT_TRUE(value >= 0 && value <= 2);
        int number = CRand();
        EXPECT_TRUE(number >= 0 && number <= 32767);
    }
    SeedCRand(7);
    int first = CRand();
    SeedCRand(7);
    EXPECT_EQ(CRand(), first);
}

TEST(Helpers, ErrorNames) {
    const std::pair<uint32_t, const char*> cases[] = {{0x88760005, "DDERR_ALREADYINITIALIZED"},
                                                      {0x80004005, "DSERR_GENERIC"},
                                                      {0x887601C2, "DDERR_SURFACELOST"},
                                                      {0x88780096, "DSERR_BUFFERLOST"},
                                                      {0x12AB, "12ab"},
                                                      {0, "0"},
                                                      {0x88761234, "88761234"}};
    for (auto& [code, name] : cases) EXPECT_EQ(GetDirectXErrorString(int32_t(code)), name);
}
