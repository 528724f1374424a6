#include "platform/files/Files.h"

#include <gmock/gmock.h>

#include <pwd.h>
#include <thread>

#include "tests/FullDisk.h"
#include "tests/TempFolder.h"

using namespace platform;
using testing::ElementsAre;

namespace {

struct Files : testing::Test {
    Files() {
        folder.Write("Interface/Fonts/Title.txt", "title");
        folder.Write("Interface/b.ini", "b");
        folder.Write("Interface/A.ini", "a");
        folder.Write("Interface/plain", "");
    }
    std::vector<std::string> Names(const std::string& pattern) {
        std::vector<std::string> names;
        for (const FolderEntry& entry : ListFolder(pattern)) names.push_back(entry.name);
        return names;
    }
    TempFolder folder;
};

}

TEST_F(Files, NativePathFindsFoldersAndNamesInAnyCase) {
    const char* cases[][2] = {
        {"interface\\FONTS\\title.TXT", "Interface/Fonts/Title.txt"},
        {".\\INTERFACE\\B.INI", "./Interface/b.ini"},
        {"interface/fonts/", "Interface/Fonts/"},
        {"interface//missing\\New.xml", "Interface/missing/New.xml"},
        {"missing/../interface/b.INI", "Interface/b.ini"},
        {"interface/none/deeper/../../b.INI", "Interface/b.ini"},
        {"missing/..", "."},
        {"New.xml", "New.xml"},
        {"", ""},
    };
    for (auto& [path, native] : cases) EXPECT_EQ(NativePath(path), native) << path;
    std::string absolute = folder.path.string() + "/interface/B.ini";
    EXPECT_EQ(NativePath(absolute), folder.path.string() + "/Interface/b.ini");
}

TEST_F(Files, NativePathFindsWhatHasComeSinceItLastLooked) {
    for (int milliseconds : {0, 30}) {
        const std::string number = std::to_string(milliseconds);
        std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
        EXPECT_EQ(NativePath("late" + number), "late" + number);
        folder.Write("LATE" + number, "");
        EXPECT_EQ(NativePath("late" + number), "LATE" + number);
    }
}

TEST_F(Files, ListFolderMatchesOnlyTheLastComponent) {
    EXPECT_THAT(Names("INTERFACE\\*.INI"), ElementsAre("A.ini", "b.ini"));
    EXPECT_THAT(Names("interface/*"), ElementsAre(".", "..", "A.ini", "b.ini", "Fonts", "plain"));
    EXPECT_EQ(Names("interface/*.*"), Names("interface/*"));
    EXPECT_THAT(Names("interface/?.i*i"), ElementsAre("A.ini", "b.ini"));
    EXPECT_THAT(Names("interface/PLAIN"), ElementsAre("plain"));
    EXPECT_THAT(Names("none/*"), ElementsAre());
    FolderEntry fonts = ListFolder("interface/fonts").at(0);
    EXPECT_TRUE(fonts.isFolder);
    EXPECT_EQ(ListFolder("interface/a.ini").at(0).size, 1);
    EXPECT_TRUE(ListFolder("missing/../interface").at(0).isFolder);
}

TEST_F(Files, NamesWithBackslashesStayHidden) {
    folder.Write("trap/..\\Interface", "");
    EXPECT_THAT(Names("trap/*"), ElementsAre(".", ".."));
}

TEST_F(Files, FoldersPipesAndDevicesAreNoFiles) {
    ASSERT_EQ(mkfifo("pipe", 0600), 0);
    for (const char* path : {"interface", "pipe", "/dev/zero"}) {
        EXPECT_EQ(OpenFile(path, "rb"), nullptr) << path;
        EXPECT_EQ(MappedFile(path).Data(), nullptr) << path;
    }
    EXPECT_EQ(MappedFile("interface/plain").Data(), nullptr);
    MappedFile file("interface/fonts/title.txt");
    EXPECT_EQ(std::string(reinterpret_cast<const char*>(file.Data()), file.Size()), "title");
}

TEST_F(Files, WriteWholeFileKeepsTheOldFileWhenItFails) {
    EXPECT_TRUE(WriteWholeFile("INTERFACE/B.ini", "new"));
    EXPECT_EQ(folder.Read("Interface/b.ini"), "new");

    {
        const FullDisk disk(1000);
        EXPECT_FALSE(WriteWholeFile("interface/b.ini", std::string(5000, 'x')));
    }
    EXPECT_EQ(folder.Read("Interface/b.ini"), "new");
    EXPECT_THAT(Names("interface/b*"), ElementsAre("b.ini"));
    EXPECT_FALSE(WriteWholeFile("none/b.ini", "x"));
}

TEST_F(Files, WritingReplacesALinkButGoesIntoALinkedFolder) {
    const auto write = [](const std::string& path, const char* mode) {
        std::FILE* file = OpenFile(path, mode);
        return file && std::fputs("new", file) >= 0 && std::fclose(file) == 0;
    };
    std::filesystem::create_directory_symlink("Interface", "linked");
    for (const char* name : {"whole.new", "fresh", "longer"})
        std::filesystem::create_symlink("b.ini", std::string("linked/") + name);
    EXPECT_TRUE(WriteWholeFile("linked/whole", "new"));
    EXPECT_TRUE(write("linked/fresh", "wb"));
    for (int time : {1, 2}) EXPECT_TRUE(write("linked/longer", "a")) << time;
    EXPECT_EQ(folder.Read("Interface/b.ini"), "b");
    EXPECT_EQ(folder.Read("Interface/whole") + folder.Read("Interface/fresh"), "newnew");
    EXPECT_EQ(folder.Read("Interface/longer"), "newnew");
}

TEST_F(Files, ThePlayersFolderNeedsNoEnvironment) {
    const std::string home = std::string(getpwuid(getuid())->pw_dir) + "/.local/share";
    const struct {
        const char *data, *home;
        std::string folder;
    } cases[] = {{"/data", "/home/lena", "/data"},
                 {"data", "/home/lena", "/home/lena/.local/share"},
                 {"", "lena", home},
                 {nullptr, nullptr, home}};
    const auto set = [](const char* name, const char* value) { value ? setenv(name, value, 1) : unsetenv(name); };
    const std::string homeBefore = std::getenv("HOME") ? std::getenv("HOME") : "";
    for (const auto& one : cases) {
        set("XDG_DATA_HOME", one.data);
        set("HOME", one.home);
        EXPECT_EQ(UserDataFolder(), one.folder);
    }
    set("HOME", homeBefore.c_str());
}

TEST_F(Files, DeletingALinkLeavesItsTarget) {
    std::filesystem::create_directory_symlink(folder.path / "Interface", "link");
    EXPECT_TRUE(IsLink("LINK/"));
    EXPECT_FALSE(IsLink("interface"));
    EXPECT_TRUE(DeleteFile("link"));
    EXPECT_TRUE(FileExists("interface/b.ini"));
}

TEST_F(Files, LastWriteTimeCountsFrom1601) {
    EXPECT_EQ(LastWriteTime("none"), 0);
    int64_t year2020 = 132223104000000000;
    EXPECT_GT(LastWriteTime("interface/b.ini"), year2020);
}
