#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fcntl.h>

#include <algorithm>
#include <csignal>
#include <functional>
#include <random>

#include "platform/system/Time.h"
#include "tests/FullDisk.h"
#include "tests/player/ErrorOutput.h"
#include "tests/shell/ShellApp.h"

// The program survives this many renames and deletions and dies at the next one; -1 sets no limit.
static int renamesToLive = -1;
static thread_local std::string diskEvents;  // r, u, f: a rename, an unlink, a folder flushed
static void LiveOn(char event) {
    diskEvents += event;
    if (renamesToLive >= 0 && renamesToLive-- == 0) _exit(0);
}
extern "C" int rename(const char* from, const char* to) noexcept {
    LiveOn('r');
    return int(syscall(SYS_renameat, AT_FDCWD, from, AT_FDCWD, to));
}
extern "C" int unlink(const char* path) noexcept {
    LiveOn('u');
    return int(syscall(SYS_unlinkat, AT_FDCWD, path, 0));
}
extern "C" int fsync(int file) {  // nobody pulls the plug here
    struct stat status;
    if (fstat(file, &status) == 0 && S_ISDIR(status.st_mode)) diskEvents += 'f';
    return 0;
}

namespace {

struct PlayersApp : BaseApp {
    PlayersApp() : BaseApp("") {}
    using BaseApp::SwitchScreenMode;
    void SwitchScreenMode(bool toWindow) override { fullScreen = !toWindow; }
    bool fullScreen = false;
};

class PlayersTest : public testing::Test {
protected:
    using Names = std::vector<std::string>;

    static Names NamesOf(const GameProfiles& profiles) {
        Names names;
        for (int i = 0; i < profiles.GetCount(); ++i) names.push_back(profiles.ProfileAt(i).GetName());
        return names;
    }
    Names Saved() { return NamesOf(GameProfiles(app)); }
    std::string FileNames() const {
        Names names;
        for (const auto& entry : std::filesystem::directory_iterator(folder.path / "data/profiles"))
            names.push_back(entry.path().filename());
        std::sort(names.begin(), names.end());
        std::string all;
        for (const std::string& name : names) all += name + " ";
        return all;
    }
    void WritePlayer(const std::string& file, const std::string& name) {
        folder.Write("data/profiles/" + file, "<PlayerName value=\"" + name + "\"/><Score value=\"7\"/>");
    }
    // False when it is killed before its end. The players' destructor, which would save, does not run.
    static bool Survives(const std::function<void()>& run) {
        const pid_t child = fork();
        if (child == 0) {
            run();
            _exit(1);
        }
        int status = 0;
        waitpid(child, &status, 0);
        return WEXITSTATUS(status) == 1;
    }
    void CopyFolder(const char* from, const char* to) const {
        std::filesystem::remove_all(folder.path / to);
        std::filesystem::copy(folder.path / from, folder.path / to);
    }
    // Whatever state the files are in, each of these players is found exactly once.
    void ExpectPlayers(const Names& players) {
        GameProfiles profiles(app);
        EXPECT_EQ(profiles.loadProblems, 0);
        const Names names = NamesOf(profiles);
        for (const std::string& player : players)
            EXPECT_EQ(std::count(names.begin(), names.end(), player), 1) << player;
        for (int i = 0; i < profiles.GetCount(); ++i)
            EXPECT_TRUE(names[size_t(i)] == "D" || profiles.ProfileAt(i).score >= 7);
    }

    ShellFolder folder;
    PlayersApp app;
};

}

TEST_F(PlayersTest, FirstStartHasOnePlayerInFullScreen) {
    diskEvents.clear();
    GameProfiles profiles(app);
    EXPECT_EQ(diskEvents, "ff") << "both new folders are sure to be found again";
    EXPECT_EQ(profiles.GetCount(), 1);
    EXPECT_EQ(&profiles.GetCurrent(), &profiles.ProfileAt(0));
    EXPECT_EQ(profiles.loadProblems, 0);
    EXPECT_TRUE(app.fullScreen);
}

TEST_F(PlayersTest, EverythingComesBack) {
    platform::TestClock clock;
    {
        GameProfiles profiles(app);
        PlayerProfile& player = profiles.GetCurrent();
        player.SetName("Zoë & \"Tobbe\"");
        player.MarkLevelCompleted("Harbour");
        EXPECT_FALSE(player.IsLevelCompleted("Quay"));
        player.SetHelpSeen("first", true);
        player.relaxed = player.tipsOff = true;
        player.score = 12;
        player.diamonds = 3;
        player.journalValue = 2.5f;
        clock.Advance(1500);
        profiles.SaveCurrent();
        clock.Advance(1500);
    }
    GameProfiles profiles(app);
    PlayerProfile& player = profiles.GetCurrent();
    EXPECT_EQ(player.GetName(), "Zoë & \"Tobbe\"");
    EXPECT_EQ(player.GetCompletedLevels(), (PlayerProfile::Flags{{"Harbour", true}, {"Quay", false}}));
    EXPECT_TRUE(player.IsHelpSeen("first"));
    EXPECT_TRUE(player.relaxed && player.tipsOff && !player.eyeCandyOff);
    EXPECT_EQ(player.score, 12);
    EXPECT_EQ(player.diamonds, 3);
    EXPECT_EQ(player.objectHints, 1);
    EXPECT_EQ(player.journalValue, 2.5f);
    EXPECT_EQ(player.journalShownValue, -1);
    EXPECT_EQ(player.timePlayed, 2);
    EXPECT_FALSE(app.fullScreen && profiles.loadProblems);
}

TEST_F(PlayersTest, TimeCountsForWhoeverPlaysAndIsNeverLost) {
    platform::TestClock clock;
    const auto play = [&](int minutes) { clock.Advance(minutes * 60000); };
    const auto minutesOf = [](const PlayerProfile& player) { return player.timePlayed / 60; };
    {
        GameProfiles profiles(app);
        PlayerProfile& bob = profiles.GetCurrent();
        bob.SetName("Bob");
        play(10);
        profiles.AddProfile("Ann");
        play(1);
        profiles.SelectProfile(0);
        EXPECT_EQ(minutesOf(bob), 11);
        play(100);
        profiles.SetCurrentProfile(profiles.GetCurrent());  // as after a change of name
        play(20);
        profiles.AddProfile("Cid");
        play(5);
        profiles.DeleteProfile(0);
        play(2);
    }
    GameProfiles profiles(app);
    EXPECT_EQ(NamesOf(profiles), (Names{"Ann", "Bob"}));
    EXPECT_EQ(minutesOf(profiles.ProfileAt(0)), 127);
    EXPECT_EQ(minutesOf(profiles.ProfileAt(1)), 11);
}

TEST_F(PlayersTest, FilesInAnyStateAreRead) {
    const struct {
        const char* what;
        std::vector<std::pair<std::string, std::string>> files;  // name and player; "" nameless, "!" unreadable
        Names players;
        int problems;
        std::string left;
    } cases[] = {
        {"in order of their numbers",
         {{"10.profile", "K"}, {"2.profile", "C"}, {"1.PROFILE", "B"}},
         {"B", "C", "K"},
         0,
         "0.profile 1.PROFILE 2.profile "},
        {"unreadable first", {{"0.profile", "!"}, {"1.profile", "B"}}, {"B"}, 12, "0.profile 0.profile.bad "},
        {"nameless", {{"0.profile", "A"}, {"1.profile", ""}}, {"A"}, 1, "0.profile 1.profile.bad "},
        {"repeated",
         {{"0.profile", "A"}, {"1.profile", "A"}, {"2.profile", "a"}},
         {"A", "a"},
         2,
         "0.profile 1.profile 1.profile.bad "},
        {"set aside before",
         {{"0.profile", "A"}, {"1.profile", "!"}, {"1.profile.bad", "!"}},
         {"A"},
         4,
         "0.profile 1.profile.2.bad 1.profile.bad "},
        {"left over",
         {{"0.profile", "A"}, {"0.profile.new", "C"}, {"1.profile", "B"}, {"1.profile.new", "A"}},
         {"C", "A", "B"},
         0,
         "0.profile 1.profile 2.profile "},
        {"left over while written",
         {{"0.profile", "A"}, {"0.profile.new.new", "!"}},
         {"A"},
         0,
         "0.profile 0.profile.new.new "},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        std::filesystem::remove_all(folder.path / "data/profiles");
        for (const auto& [file, player] : one.files)
            player == "!" ? folder.Write("data/profiles/" + file, "<Pl") : WritePlayer(file, player);
        GameProfiles profiles(app);
        EXPECT_EQ(NamesOf(profiles), one.players);
        EXPECT_EQ(profiles.loadProblems, one.problems);
        EXPECT_EQ(FileNames(), one.left);
        EXPECT_EQ(profiles.GetCurrent().score, 7);
        profiles.GetCurrent().score = 8;
        EXPECT_TRUE(profiles.SaveCurrent());
        EXPECT_NE(folder.Read("data/profiles/0.profile").find("<Score value=\"8\""), std::string::npos);
    }
}

TEST_F(PlayersTest, PlayersComeAndGoInAnyOrder) {
    std::mt19937 random(5);
    Names expected{"first"};
    { GameProfiles(app).GetCurrent().SetName("first"); }
    for (int step = 0; step < 60; ++step) {
        // Nothing is saved at the end, as when the program dies.
        const pid_t child = fork();
        const int count = int(expected.size()), position = int(random() % unsigned(count)), kind = int(random() % 3);
        const std::string name = "player" + std::to_string(step);
        const bool adds = kind == 0 && count < 8, deletes = kind == 1 && count > 1;
        if (child == 0) {
            GameProfiles& profiles = *new GameProfiles(app);
            if (adds) profiles.AddProfile(name);
            else if (deletes) profiles.DeleteProfile(position);
            else profiles.SelectProfile(position);
            _exit(0);
        }
        waitpid(child, nullptr, 0);
        if (adds) {
            expected.insert(expected.begin(), name);
        } else {
            const std::string chosen = expected[size_t(position)];
            expected.erase(expected.begin() + position);
            if (!deletes) expected.insert(expected.begin(), chosen);
        }
        ASSERT_EQ(Saved(), expected) << "step " << step;
    }
}

TEST_F(PlayersTest, AKillDuringASaveLosesNobody) {
    const std::vector<std::function<void(GameProfiles&)>> changes = {
        [](GameProfiles& profiles) { profiles.AddProfile("D"); },
        [](GameProfiles& profiles) { profiles.SelectProfile(2); },
        [](GameProfiles& profiles) { profiles.DeleteProfile(0); },
        [](GameProfiles& profiles) { profiles.SaveCurrent(); },
    };
    for (size_t change = 0; change < changes.size(); ++change) {
        for (int life = 0;; ++life) {
            SCOPED_TRACE("change " + std::to_string(change) + ", killed at " + std::to_string(life));
            std::filesystem::remove_all(folder.path / "data/profiles");
            for (const char* player : {"A", "B", "C"})
                WritePlayer(std::to_string(player[0] - 'A') + ".profile", player);
            const bool isSaved = Survives([&] {
                GameProfiles& profiles = *new GameProfiles(app);
                for (int i = 0; i < 3; ++i) profiles.ProfileAt(i).score = 8;
                renamesToLive = life;
                changes[change](profiles);
            });
            CopyFolder("data/profiles", "interrupted");
            // The next start mends the files, and is killed in its turn.
            for (int secondLife = 0, hasStarted = false; !hasStarted; ++secondLife) {
                SCOPED_TRACE("and at " + std::to_string(secondLife));
                CopyFolder("interrupted", "data/profiles");
                hasStarted = Survives([&] {
                    renamesToLive = secondLife;
                    new GameProfiles(app);
                });
                ExpectPlayers(change == 2 ? Names{"B", "C"} : Names{"A", "B", "C"});
                ASSERT_LT(secondLife, 100);
            }
            if (isSaved) break;
            ASSERT_LT(life, 100);
        }
    }
}

TEST_F(PlayersTest, AFullDiskKeepsWhatWasSavedAndIsTold) {
    for (const char* player : {"A", "B"}) WritePlayer(std::to_string(player[0] - 'A') + ".profile", player);
    {
        GameProfiles profiles(app);
        EXPECT_FALSE(profiles.TakeSaveFailure());
        {
            ErrorOutput errors;
            const FullDisk disk(100);
            profiles.GetCurrent().MarkLevelCompleted("Harbour");
            EXPECT_FALSE(profiles.SaveCurrent());
            EXPECT_NE(errors.Take().find("profiles/0.profile: cannot be written"), std::string::npos);
            EXPECT_FALSE(profiles.AddProfile("C"));
            EXPECT_FALSE(profiles.DeleteProfile(0));
            EXPECT_FALSE(profiles.SelectProfile(1));
            EXPECT_EQ(Saved(), (Names{"A", "B"}));
        }
        EXPECT_TRUE(profiles.TakeSaveFailure());
        EXPECT_FALSE(profiles.TakeSaveFailure()) << "told once";
        EXPECT_TRUE(profiles.SaveCurrent());
        {
            ErrorOutput errors;
            const FullDisk disk(100);
            EXPECT_FALSE(profiles.SaveCurrent());
        }
        EXPECT_TRUE(profiles.SaveCurrent());
        EXPECT_FALSE(profiles.TakeSaveFailure()) << "nothing is lost any more";
    }
    EXPECT_EQ(Saved(), (Names{"B", "A"}));
    EXPECT_TRUE(GameProfiles(app).ProfileAt(1).IsLevelCompleted("Harbour"));
}

TEST_F(PlayersTest, ANearlyFullDiskLosesNobody) {
    const std::string large(2000, 'Z');  // there is room for all others
    WritePlayer("0.profile", "X");
    WritePlayer("1.profile", "Y");
    WritePlayer("1.profile.new", "Y");
    WritePlayer("2.profile.new", large);
    {
        const FullDisk disk(1500);
        EXPECT_FALSE(GameProfiles(app).AddProfile("D"));
    }
    ExpectPlayers({"X", "Y", large});
}

TEST_F(PlayersTest, ChangesOfNamesReachTheDiskInTheirOrder) {
    for (const char* player : {"A", "B"}) WritePlayer(std::to_string(player[0] - 'A') + ".profile", player);
    GameProfiles profiles(app);
    diskEvents.clear();
    profiles.DeleteProfile(0);
    EXPECT_EQ(std::exchange(diskEvents, ""), "rfufrf");
    profiles.SaveCurrent();
    EXPECT_EQ(diskEvents, "rrf");
}

TEST_F(PlayersTest, MoreThanEightAreAllKept) {
    for (int i = 0; i < 11; ++i) WritePlayer(std::to_string(i) + ".profile", "P" + std::to_string(i));
    EXPECT_TRUE(GameProfiles(app).DeleteProfile(9));
    EXPECT_EQ(Saved().size(), 10u);
    EXPECT_EQ(Saved().back(), "P10");
}

TEST_F(PlayersTest, TheLongestTimeStays) {
    platform::TestClock clock;
    folder.Write("data/profiles/0.profile", "<PlayerName value='A'/><TimePassed value='2147483647'/>");
    GameProfiles profiles(app);
    clock.Advance(5000);
    profiles.SaveCurrent();
    EXPECT_EQ(profiles.GetCurrent().timePlayed, 2147483647);
}

TEST_F(PlayersTest, DevelopersLeaveNoTrace) {
    WritePlayer("3.profile", "A");
    folder.Write("data/profiles/4.profile", "broken <");
    app.DeveloperMode = true;
    GameProfiles(app).AddProfile("B");
    EXPECT_EQ(FileNames(), "3.profile 4.profile ");
}

TEST_F(PlayersTest, TheTesterMayCheat) {
    GameProfiles profiles(app);
    profiles.AddProfile("kwmprober47");
    app.CheatMode = BaseApp::CheatByOption;
    profiles.SelectProfile(0);
    EXPECT_EQ(app.CheatMode, BaseApp::CheatByOption | BaseApp::CheatByName);
    profiles.SelectProfile(1);
    EXPECT_EQ(app.CheatMode, BaseApp::CheatByOption);
}
