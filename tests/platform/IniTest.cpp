#include "platform/files/Ini.h"

#include <gmock/gmock.h>

#include "tests/TempFolder.h"

using namespace platform;

namespace {

std::string Read(const std::string& section, const std::string& key) {
    std::string value = "absent";
    ReadIni("a.ini", section, key, value);
    return value;
}

}

TEST(Ini, ReadsWhatPeopleWrite) {
    TempFolder folder;
    folder.Write("a.ini", "\xEF\xBB\xBF; sounds\r\n[ Waves ]\r\n Volume = 80 \r\nname=\" far "
                          "\"\nempty=\n\n[gulls]\nvolume='5'\nvolume=6\njunk");
    EXPECT_EQ(Read("waves", "VOLUME"), "80");
    EXPECT_EQ(Read("Waves", "name"), " far ");
    EXPECT_EQ(Read("Waves", "empty"), "");
    EXPECT_EQ(Read("Gulls", "volume"), "5");
    EXPECT_EQ(Read("gulls", "name"), "absent");
    EXPECT_EQ(Read("gulls", "junk"), "absent");
    EXPECT_THAT(IniSections("A.INI"), testing::ElementsAre("Waves", "gulls"));
    EXPECT_FALSE(IniSections("none.ini").size());
}

TEST(Ini, WritesIntoItsSectionAndKeepsTheRest) {
    TempFolder folder;
    folder.Write("a.ini", "; mine\n[one]\na=1\n\n[two]\nb=2");
    EXPECT_TRUE(WriteIni("a.ini", "ONE", "new", "x"));
    EXPECT_TRUE(WriteIni("a.ini", "two", "B", "3"));
    EXPECT_TRUE(WriteIni("a.ini", "three", "c", "4"));
    EXPECT_EQ(folder.Read("a.ini"), "; mine\n[one]\na=1\nnew=x\n\n[two]\nB=3\n[three]\nc=4\n");
}

TEST(Ini, EveryTextComesBackAndNoneBecomesASetting) {
    TempFolder folder;
    for (const char* text : {" blanks ", "\"quoted\"", "'", "a=b;[c]", "", "\xC3\xA9"}) {
        EXPECT_TRUE(WriteIni("a.ini", "s", "key", text));
        EXPECT_EQ(Read("s", "key"), text);
    }
    EXPECT_TRUE(WriteIni("a.ini", "s", "key", "x\r\nother=1\n[t]"));
    EXPECT_EQ(Read("s", "key"), "x  other=1 [t]");
    EXPECT_EQ(Read("s", "other"), "absent");
    EXPECT_FALSE(WriteIni("none/a.ini", "s", "key", "x"));
}
