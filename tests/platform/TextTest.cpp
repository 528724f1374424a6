#include "platform/system/Text.h"

#include <gtest/gtest.h>

using namespace platform;

TEST(Text, Utf8BothWays) {
    std::wstring wide = L"a\u00E9\u0420\uFFFD\U0001F3EE";
    std::string narrow = "a\xC3\xA9\xD0\xA0\xEF\xBF\xBD\xF0\x9F\x8F\xAE";
    EXPECT_EQ(WideToUtf8(wide), narrow);
    EXPECT_EQ(Utf8ToWide(narrow), wide);
    EXPECT_TRUE(IsUtf8(narrow));
    EXPECT_EQ(WideToUtf8(std::wstring{wchar_t(0xD800), wchar_t(0x110000), wchar_t(-1)}),
              "\xEF\xBF\xBD\xEF\xBF\xBD\xEF\xBF\xBD");
}

TEST(Text, BrokenUtf8BecomesReplacements) {
    const std::pair<std::string, std::wstring> cases[] = {
        {"a\xFF"
         "b",
         L"a\uFFFDb"},
        {"\xC3", L"\uFFFD"},  // cut off
        {"\xE2\x82"
         "b",
         L"\uFFFDb"},                     // cut off within the text
        {"\xC0\xAF", L"\uFFFD"},          // longer than needed
        {"\xED\xA0\x80", L"\uFFFD"},      // half of a pair
        {"\xF4\x90\x80\x80", L"\uFFFD"},  // beyond the last character
    };
    for (auto& [text, wide] : cases) {
        EXPECT_EQ(Utf8ToWide(text), wide);
        EXPECT_FALSE(IsUtf8(text));
    }
}

TEST(Text, CodePageBothWays) {
    for (int byte = 0; byte < 256; ++byte) {
        std::string text(1, char(byte));
        EXPECT_EQ(WideToCodePage(CodePageToWide(text)), text) << byte;
    }
    EXPECT_EQ(CodePageToWide("\x80\x99\xE9"), L"\u20AC\u2122\u00E9");
    EXPECT_EQ(WideToCodePage(L"\u0420\u0080"), "??");
}

TEST(Text, CompareNoCase) {
    EXPECT_EQ(CompareNoCase("Level_1", "lEVEL_1"), 0);
    EXPECT_LT(CompareNoCase("a", "B"), 0);
    EXPECT_LT(CompareNoCase("ab", "ABC"), 0);
    EXPECT_GT(CompareNoCase("\xC3\xA9", "z"), 0);
    EXPECT_LT(CompareNoCase("a_", "aa"), 0);
}
