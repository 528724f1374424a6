#include "tests/harm/Visit.h"

#include <gtest/gtest.h>
#include <sys/inotify.h>
#include <unistd.h>

#include <algorithm>
#include <map>
#include <set>

#include "game/boards/BaseBoard.h"
#include "game/menus/dialogs/LayoutDialog.h"
#include "game/menus/scenes/K7MainMenu.h"
#include "platform/files/Files.h"
#include "platform/window/Keys.h"
#include "tests/harm/CarelessHands.h"
#include "tests/player/plays/AnyLevel.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Divination.h"
#include "tests/player/plays/Menus.h"

namespace {

namespace fs = std::filesystem;

bool IsWon(Player& player, const SampleLevel& level) {
    // A film that cannot be shown counts as seen, or the story would end there.
    return level.type != "Movie" && player.App().Profiles->GetCurrent().IsLevelCompleted(level.name);
}

void TryDialogs(Player& player, std::minstd_rand& chance) {
    for (int i = 0; i < 200 && !player.App().shutdown && player.Find<LayoutDialog>(); ++i) {
        const std::vector<Point> buttons = FindButtonsInReach(player);
        if (!buttons.empty()) player.Click(buttons[chance() % buttons.size()]);
        player.Wait(0.3f);
    }
}

// The main menu has most of its files behind buttons.
void OpenEveryDoor(Player& player) {
    using Menu = K7MainMenu;
    std::minstd_rand chance;
    if (player.WaitFor<LayoutDialog>()) TryDialogs(player, chance);
    for (int door : {Menu::Options, Menu::Players, Menu::Extras, Menu::Exit})
        if (player.Screen<Menu>() && PressSceneButton(player, door)) TryDialogs(player, chance);
}

void LookAround(Player& player, const std::string& level) {
    constexpr int moves = 20;
    if (player.Screen<K7MainMenu>() && !HasLeft(player, level)) OpenEveryDoor(player);
    CarelessHands hands(player, 1);
    if (!HasLeft(player, level)) MakeGoodMove(player);
    for (int i = 0; i < moves && !HasLeft(player, level); ++i) hands.Move();
    hands.LetGo();
    player.Key(platform::KeyEscape);
    if (!HasLeft(player, level) && ClickButton(player, "BUTTON_OPTIONS")) player.Wait(1);
    if (!player.App().shutdown) player.Look();
}

void WinByKey(Player& player, const std::string& level) {
    if (!player.Screen<BaseBoard>() || HasLeft(player, level)) return LookAround(player, level);
    player.Key(platform::KeyTab);
    if (player.Screen<BaseBoard>()->IsLevelFinished()) SeeOut(player);
}

// Gives no name, then one that is taken; and wants to play on when the story is over.
void ManagePlayers(Player& player, const std::string&) {
    for (const SampleLevel& level : GetSampleLevels())
        if (level.type != "MainMenu") player.App().Profiles->GetCurrent().MarkLevelCompleted(level.name);
    const auto press = [&](std::initializer_list<const char*> labels) {
        for (const char* label : labels) ClickButton(player, label);
        player.Wait(1);
    };
    GiveFirstName(player, "Wren");
    PressSceneButton(player, K7MainMenu::Players);
    press({"BUTTON_NEW", "BUTTON_OK", "BUTTON_OK"});
    player.Type("Wren");
    press({"BUTTON_OK", "BUTTON_OK"});
    player.Type("2");
    press({"BUTTON_OK", "BUTTON_DELETE", "BUTTON_YES", "BUTTON_OK"});
    PressSceneButton(player, K7MainMenu::Play);
}

void HaveCardsRead(Player& player, const std::string&) {
    const std::string game = "Four Corners";
    if (!StartDivination(player, game) || !PlayDivination(player) || CloseReading(player)) return;
    EXPECT_TRUE(LeaveLevel(player, game)) << "the reading stays";
}

// The dialogs that no level of the sample game leads to.
void OpenRareDialogs(Player& player, const std::string& level) {
    const auto open = [&](const auto& dialog) {
        if (HasLeft(player, level) || !player.Screen<BaseBoard>() || !ClickThrough(player)) return;
        dialog(*player.Screen<BaseBoard>());
        EXPECT_TRUE(ClickThrough(player)) << "a dialog stays";
    };
    open([](BaseBoard& board) { board.OnShopButton(); });
    open([](BaseBoard& board) { board.ShowFocusRestartDialog(); });
    if (!LeaveLevel(player, level)) return;
    player.App().SwitchToBoard("Survey", false);
    EXPECT_TRUE(LeaveLevel(player, player.App().GetCurrentLevelName()) && player.App().shutdown);
}

constexpr struct {
    const char* commandLine;
    void (*stay)(Player&, const std::string& level);
} cManners[] = {{"-nologo", LookAround},    {"-nologo -qvcheat", WinByKey},      {"", LookAround},
                {"-nologo", ManagePlayers}, {"-nologo -qvcheat", HaveCardsRead}, {"-nologo", OpenRareDialogs}};

std::vector<Visit> ListVisits() {
    std::vector<Visit> visits;
    for (const SampleLevel& level : GetSampleLevels()) visits.push_back({level, Visit::Leaving});
    visits.push_back({{"Main Menu", "MainMenu", ""}, Visit::Starting});
    visits.push_back({{"Main Menu", "MainMenu", ""}, Visit::ManagingPlayers});
    visits.push_back({{"FT_ROOM", "DivinationRoom", ""}, Visit::HavingCardsRead});
    visits.push_back({{"Loose Panes", "SwapPuzzle", ""}, Visit::OpeningRareDialogs});
    std::set<std::string> types;
    for (const SampleLevel& level : GetSampleLevels())
        if (types.insert(level.type).second) visits.push_back({level, Visit::Cheating});
    return visits;
}

// One file to a line.
std::string WatchFilesOf(const Visit& visit) {
    const SampleGame game;
    // A file that is opened through a link is reported for the folder that the link leads to.
    for (const std::string& file : GetSampleFiles()) game.Write(file, game.Read(file));
    const int watch = inotify_init1(IN_NONBLOCK);
    std::map<int, fs::path> folders;
    for (const std::string& file : GetSampleFiles()) {
        const fs::path folder = ("." / fs::path(file)).parent_path();
        folders[inotify_add_watch(watch, folder.c_str(), IN_OPEN)] = folder;
    }
    EXPECT_FALSE(folders.contains(-1)) << "a folder cannot be watched";
    RunApart([&] { visit.Make(game); });

    std::string files = "\n";
    alignas(inotify_event) char events[4096];
    for (ssize_t size; (size = read(watch, events, sizeof events)) > 0;)
        for (const char* at = events; at < events + size;) {
            const auto* event = reinterpret_cast<const inotify_event*>(at);
            if (event->len > 0 && !(event->mask & IN_ISDIR))
                files += (folders[event->wd] / event->name).lexically_normal().string() + "\n";
            at += sizeof *event + event->len;
        }
    close(watch);
    return files;
}

// Where the shares of one run leave their notes for each other; ./test empties it.
const char* const cGivenHome = std::getenv("XDG_DATA_HOME");
const std::string cNotesFolder = cGivenHome ? cGivenHome : "";

bool Reads(const Visit& visit, const std::string& file) {
    static std::map<std::string, std::string> known;
    const std::string name = "/read by " + visit.level.name + " " + std::to_string(visit.manner);
    std::string& files = known[name];
    if (files.empty() && (cNotesFolder.empty() || !platform::ReadWholeFile(cNotesFolder + name, files))) {
        files = WatchFilesOf(visit);
        if (!cNotesFolder.empty()) platform::WriteWholeFile(cNotesFolder + name, files);
    }
    return files.find("\n" + file + "\n") != std::string::npos;
}

}

Visit::Outcome Visit::Make(const SampleGame& game) const {
    const auto& [commandLine, stay] = cManners[manner];
    Player player(game, {.level = manner == Starting ? "" : level.name, .commandLine = commandLine, .drawEvery = 97});
    if (manner == Starting) {
        EXPECT_TRUE(LeaveLevel(player, "")) << "the splash screen stays";
    }
    if (player.Screen<BaseBoard>() && !HasLeft(player, level.name)) ClickThrough(player);
    player.Wait(1);
    EXPECT_FALSE(IsWon(player, level)) << "won without a move";

    stay(player, level.name);
    EXPECT_TRUE(LeaveLevel(player, level.name) || WinLevel(player)) << "no way out";
    if (testing::Test::HasFailure())
        player.KeepFrame(ToTestName(testing::UnitTest::GetInstance()->current_test_info()->name()));
    return {player.TakeErrors(), IsWon(player, level)};
}

std::optional<Visit> FindReader(const std::string& file, int number) {
    // A file that is named after a level is also read by the one before it, whose loader builds ahead.
    const auto nameShared = [&](const Visit& visit) {
        const std::string stem = fs::path(visit.level.file).replace_extension();
        return visit.manner == Visit::Leaving && file.starts_with(stem) ? stem.size() : 0;
    };
    std::vector<Visit> visits = ListVisits();
    std::ranges::stable_sort(visits, std::greater(), nameShared);
    for (const Visit& visit : visits)
        if ((file == visit.level.file || Reads(visit, file)) && --number == 0) return visit;
    return {};
}
