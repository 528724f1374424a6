#include "framework/app/files/PakInterface.h"

#include <gmock/gmock.h>

#include "framework/app/files/Pak.h"
#include "framework/app/files/PakFormat.h"
#include "framework/app/files/PakWriter.h"
#include "tests/TempFolder.h"

using testing::ElementsAre;

namespace {

struct Pak : testing::Test {
    Pak() {
        folder.Write("data/cfg.xml", "<a/>");
        folder.Write("data/sounds/Bell.ogg", std::string(100, 'b'));
        folder.Write("data/sounds/text.txt", "one\r\ntwo\r\n\r");
        folder.Write("data/empty", "");
        EXPECT_TRUE(WritePak("main.pak", "data", {"./cfg.xml", "sounds/Bell.ogg", "sounds/text.txt", "empty"}));
        EXPECT_TRUE(packs.AddPakFile(folder.path.string() + "/main.pak"));
        std::filesystem::remove_all("data");
    }
    std::string Read(const std::string& name) {
        PakFile* file = packs.OpenFile(name, "RB");
        if (!file) return "none";
        char text[300];
        size_t size = packs.ReadFile(text, 1, sizeof text, file);
        packs.CloseFile(file);
        return std::string(text, size);
    }
    std::vector<std::string> Find(const std::string& pattern) {
        std::vector<std::string> names;
        PakFindData found;
        PakSearch* search = packs.FindFirst(pattern, found);
        if (!search) return names;
        do names.push_back(found.name);
        while (packs.FindNext(search, found));
        packs.FindClose(search);
        return names;
    }
    TempFolder folder;
    PakInterface packs;
};

std::string Scrambled(std::string pack) {
    for (char& byte : pack) byte ^= char(pak::Scramble);
    return pack;
}

const std::string Head("\xC0\x4A\xC0\xBA\0\0\0\0", 8);
const std::string Time(8, 0);

}

TEST_F(Pak, NamesAreNormalised) {
    std::string here = folder.path.string();
    const std::pair<std::string, std::string> cases[] = {
        {"./Interface//Fonts/../cfg.xml", ".\\INTERFACE\\CFG.XML"},
        {"ab/../c", "C"},
        {"..\\x", "..\\X"},
        {"./../x", ".\\..\\X"},
        {"a/..b", "A\\..B"},
        {here + "/Sounds/*.ogg", "SOUNDS\\*.OGG"},
        {"/elsewhere/x", "\\ELSEWHERE\\X"},
        {"D:\\a/b", "D:\\A\\B"},
        {"D:\\..\\x", "D:\\..\\X"},
        {"a/..//b", "B"},
        {"", ""},
    };
    for (auto& [name, key] : cases) EXPECT_EQ(NormalizePakName(name), key) << name;
}

TEST_F(Pak, EntriesComeBeforeTheDisk) {
    EXPECT_EQ(Read("CFG.xml"), "<a/>");
    EXPECT_EQ(Read("./sounds\\..\\cfg.xml"), "<a/>");
    EXPECT_EQ(Read(folder.path.string() + "/sounds/bell.OGG"), std::string(100, 'b'));
    EXPECT_EQ(Read("empty"), "");
    EXPECT_EQ(Read("missing"), "none");
    folder.Write("cfg.xml", "disk");
    folder.Write("other.xml", "disk");
    EXPECT_EQ(Read("cfg.xml"), "<a/>");
    EXPECT_EQ(Read("OTHER.xml"), "disk");

    PakFile* file = packs.OpenFile("cfg.xml", "w");
    ASSERT_TRUE(file && file->disk);
    packs.CloseFile(file);
    EXPECT_EQ(folder.Read("cfg.xml"), "");
    EXPECT_EQ(Read("main.pak").substr(0, 4), Head.substr(0, 4));  // the pack itself, readable
}

TEST_F(Pak, SeeksWithinTheEntry) {
    PakFile* file = packs.OpenFile("sounds/bell.ogg", "rb");
    const struct {
        long offset;
        int origin;
        long position;
    } cases[] = {{-10, SEEK_END, 90}, {5, SEEK_CUR, 95}, {500, SEEK_CUR, 100},
                 {-500, SEEK_END, 0}, {7, SEEK_SET, 7},  {3, 99, 7}};
    for (auto& [offset, origin, position] : cases) {
        EXPECT_EQ(packs.SeekFile(file, offset, origin), 0);
        EXPECT_EQ(packs.TellFile(file), position);
    }
    char bytes[200];
    EXPECT_EQ(packs.ReadFile(bytes, 0, 5, file), 0u);
    EXPECT_EQ(packs.ReadFile(bytes, 50, size_t(-1) / 2, file), 1u);  // 93 bytes are left
    EXPECT_TRUE(packs.AtEnd(file));
    packs.CloseFile(file);
}

TEST_F(Pak, TextIsReadWithoutCarriageReturns) {
    PakFile* file = packs.OpenFile("sounds/text.txt", "rt");
    char line[20];
    EXPECT_STREQ(packs.ReadLine(line, 3, file), "on");
    EXPECT_STREQ(packs.ReadLine(line, sizeof line, file), "e\n");
    EXPECT_EQ(packs.ReadChar(file), 't');
    EXPECT_EQ(packs.UnreadChar('t', file), 't');
    EXPECT_STREQ(packs.ReadLine(line, sizeof line, file), "two\n");
    EXPECT_EQ(packs.ReadChar(file), -1);  // a last carriage return alone
    EXPECT_EQ(packs.ReadLine(line, sizeof line, file), nullptr);
    packs.CloseFile(file);
}

TEST_F(Pak, FindsPackEntriesThenDiskFiles) {
    folder.Write("sounds/bell.ogg", "");
    folder.Write("sounds/wind.ogg", "");
    EXPECT_THAT(Find("sounds\\*.OGG"), ElementsAre("BELL.OGG", "bell.ogg", "wind.ogg"));
    EXPECT_THAT(Find("sounds/*.txt"), ElementsAre("TEXT.TXT"));
    EXPECT_THAT(Find("sounds/*.xml"), ElementsAre());
    EXPECT_THAT(Find("cfg.xml"), ElementsAre());
}

TEST_F(Pak, TheLastPackWins) {
    folder.Write("cfg.xml", "later");
    ASSERT_TRUE(WritePak("second.pak", ".", {"cfg.xml"}));
    EXPECT_TRUE(packs.AddPakFile("second.pak"));
    EXPECT_EQ(Read("cfg.xml"), "later");
}

TEST_F(Pak, DamagedPacksHarmNobody) {
    const std::string end = "\x80", entry = std::string("\0\x01X", 3), one("\x01\0\0\0", 4),
                      huge("\xFF\xFF\xFF\xFF", 4);
    const struct {
        const char* what;
        std::string bytes;
        bool added;
        std::string x;
    } cases[] = {
        {"whole", Head + entry + one + Time + end + "1", true, "1"},
        {"wrong magic", "\x01" + Head.substr(1) + entry + one + Time + end + "1", false, "none"},
        {"wrong version", Head.substr(0, 4) + one + entry + one + Time + end + "1", false, "none"},
        {"data missing", Head + entry + one + Time + end, true, "none"},
        {"directory cut", Head + entry + one.substr(0, 2), true, "none"},
        {"entry too large", Head + entry + huge + Time + end + "1", true, "none"},
        {"named like the pack",
         Head +
             std::string("\0\x05"
                         "D.PAK",
                         7) +
             one + Time + entry + one + Time + end + "01",
         true, "1"},
    };
    for (const auto& test : cases) {
        PakInterface fresh;
        folder.Write("d.pak", Scrambled(test.bytes));
        EXPECT_EQ(fresh.AddPakFile("d.pak"), test.added) << test.what;
        PakFile* file = fresh.OpenFile("x", "rb");
        EXPECT_EQ(file ? std::string(1, char(fresh.ReadChar(file))) : "none", test.x) << test.what;
        fresh.CloseFile(file);
    }
    EXPECT_FALSE(packs.AddPakFile("missing.pak"));
    folder.Write("void.pak", "");
    EXPECT_FALSE(packs.AddPakFile("void.pak"));
}

TEST_F(Pak, SharedFunctionsReadTheDiskToo) {
    folder.Write("a.bin", "a\nb");
    std::string content;
    EXPECT_TRUE(PakReadAll("A.bin", content));
    EXPECT_EQ(content, "a\nb");
    EXPECT_FALSE(PakReadAll("none.bin", content));
    PakFile* file = PakOpen("a.bin");
    EXPECT_EQ(PakSeek(file, 2, SEEK_SET), 0);
    EXPECT_EQ(PakGetc(file), 'b');
    EXPECT_EQ(PakGetc(file), -1);
    EXPECT_TRUE(PakEof(file));
    PakClose(file);
}
