#include <gtest/gtest.h>

#include "framework/app/basics/TextUtils.h"
#include "framework/ui/fonts/DescParser.h"
#include "tests/TempFolder.h"

using namespace Lumo;

namespace {

// Writes down the commands that it gets, and stops at "Stop".
class Reader : public DescParser {
public:
    bool HandleCommand(const ListDataElement& command) override {
        const std::string text = WideToUtf8(ElementToText(command));
        read += std::to_string(lineNumber) + text;
        return text != "(Stop)" || ReportError("stopped");
    }
    void Define(const std::wstring& name, const std::wstring& value) {
        ListDataElement split;
        SplitElements(value, split);
        defines[name] = std::move(split.elements[0]);
    }
    std::string read;
};

}

TEST(DescParserTest, ReadsCommands) {
    const struct {
        std::string file, read, error;
    } cases[] = {
        {"One 1;Two 2, 3;\r\nThree", "1(One, 1)1(Two, 2, 3)2(Three)", ""},
        {"\n\n  # note; note\nOne 1 # 2\n# 'note\n3;# more\nTwo", "4(One, 1, #, 2, 3)7(Two)", ""},
        {"A ';' \";'\";;", "1(A, ';', \";'\")", ""},
        {"A \\;B", "1(A)1(B)", ""},
        {R"(A "x\";\\" 'it''s' \(\ )", R"(1(A, "x";\", 'it''s', ( ))", ""},
        {"A 'two\nlines'", "1(A, 'two\nlines')", ""},
        {"A (1, (2 3), 4)()(5)", "1(A, (1, (2, 3), 4), (), (5))", ""},
        {"One; Stop; Two", "1(One)1(Stop)", "stopped"},
        {"(A) 1", "", "Missing Command"},
        {"A 1)", "", "Unexpected List End"},
        {"A b(1)", "", "Unexpected List Start"},
        {"A (1, 2", "", "Unterminated List"},
        {"A 'x", "", "Unterminated Single Quotes"},
        {"A \"x'", "", "Unterminated Double Quotes"},
        {"A " + std::string(100000, '('), "", "Unexpected List Start"},
        {"\xEF\xBB\xBF"
         "A \xC3\xA9",
         "1(A, \xC3\xA9)", ""},
        {"A \xE9", "1(A, \xC3\xA9)", ""},
        {std::string("\xFF\xFE"
                     "A\0 \0\xE9\0;\0B\0C",
                     13),
         "1(A, \xC3\xA9)1(B)", ""},
    };
    TempFolder folder;
    for (const auto& test : cases) {
        folder.Write("a.txt", test.file);
        Reader reader;
        EXPECT_EQ(reader.LoadFile("a.txt"), test.error.empty()) << test.file.substr(0, 40);
        EXPECT_EQ(reader.read, test.read);
        EXPECT_EQ(reader.error, test.error) << test.file.substr(0, 40);
    }
    folder.Write("a.txt", "AB");
    EXPECT_FALSE(Reader().LoadFile("a.txt"));
    EXPECT_FALSE(Reader().LoadFile("missing.txt"));
}

TEST(DescParserTest, UnquotesTexts) {
    const struct {
        std::wstring text, plain;
    } cases[] = {{L"'it''s'", L"it's"}, {L"'ab'cd", L"abcd"}, {L"\"'\"", L"'"}, {L"x'y'", L"x'y'"}, {L"", L""}};
    for (const auto& test : cases) EXPECT_EQ(DescParser::Unquote(test.text), test.plain);
}

TEST(DescParserTest, LooksUpNames) {
    Reader reader;
    reader.Define(L"RED", L"'r'");
    reader.Define(L"BOTH", L"(1 2)");
    reader.Define(L"+5", L"7");
    const struct {
        std::wstring list;
        std::string resolved;
    } cases[] = {{L"(red 'red' 3 both +5)", "('r', red, 3, (1, 2), +5)"}, {L"((Red))", "(('r'))"}, {L"(green)", ""}};
    for (const auto& test : cases) {
        ListDataElement split, resolved;
        reader.SplitElements(test.list, split);
        const bool good = reader.ElementToList(*split.elements[0], resolved);
        EXPECT_EQ(good ? WideToUtf8(DescParser::ElementToText(resolved)) : "", test.resolved);
    }
    EXPECT_EQ(reader.error, "Unable to Dereference \"green\"");

    std::vector<int> numbers;
    std::wstring text;
    EXPECT_TRUE(reader.ElementToIntList(SingleDataElement(L"both"), numbers));
    EXPECT_EQ(numbers, std::vector({1, 2}));
    EXPECT_FALSE(reader.ElementToIntList(SingleDataElement(L"red"), numbers));
    EXPECT_TRUE(reader.ElementToString(SingleDataElement(L"rEd"), text));
    EXPECT_EQ(text, L"r");
    EXPECT_FALSE(reader.ElementToString(SingleDataElement(L"both"), text));
}
