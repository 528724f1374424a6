#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <map>
#include <vector>

#include "benchmarks/Measure.h"
#include "tests/player/plays/Chapter.h"
#include "tests/player/plays/Menus.h"

namespace {

using Times = std::vector<double>;

double Quantile(Times times, double share) {
    const auto place = times.begin() + long(share * double(times.size() - 1));
    std::ranges::nth_element(times, place);
    return *place;
}

double PeakMegabytes() {
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word;)
        if (word == "VmHWM:") status >> kilobytes;
    return kilobytes / 1024;
}

void ForgetPeak() { std::ofstream("/proc/self/clear_refs") << 5; }

bool PlayEverything(Player& player) {
    if (PressPlay(player) && PlayStoryUpTo(player, "Main Menu") && WinEveryMinigame(player) &&
        WinEveryDivination(player))
        return true;
    std::fprintf(stderr, "chapter: the player is stuck in %s\n", player.App().GetCurrentLevelName().c_str());
    return false;
}

// The peak for a new player, who has seen nothing yet, not even the pages of the journal.
double MeasurePeakOf(const std::string& name, Player& player) {
    BaseApp& app = player.App();
    app.Profiles->AddProfile(name);
    app.Profiles->SelectProfile(0);
    app.SwitchToBoard("Main Menu", false);
    ForgetPeak();
    return PlayEverything(player) ? PeakMegabytes() : 0;
}

// The player hurries through the menus, and would see little of them but the ripple that brings them.
void RestInMenus(Player& player) {
    for (const char* menu : {"Minigames Board", "FT_ROOM", "Main Menu"}) {
        player.App().SwitchToBoard(menu, false);
        player.Wait(20);
    }
}

// The best of three runs.
double MillisecondsToBuild(BaseApp& app, const std::string& level) {
    Times times(3);
    for (double& time : times) {
        const auto begin = std::chrono::steady_clock::now();
        const Board board = app.Loader->BuildNow(level);
        time = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
    }
    return std::ranges::min(times);
}

void MeasureLoading(BaseApp& app) {
    double slowest = 0;
    for (const LevelRecord& level : app.Factory->GetLevels())
        slowest = std::max(slowest, MillisecondsToBuild(app, level.name));
    Measure("slowest-load").PrintTaken(slowest, 500);
}

// The tests' player plays the whole sample game three times. Memory is printed in the column for milliseconds, in
// megabytes.
void MeasureChapter() {
    Times all;
    std::map<std::string, Times> byLevel;
    SampleGame game;
    Player* playing = nullptr;
    const auto note = [&](double milliseconds) {
        if (!playing) return;
        all.push_back(milliseconds);
        byLevel[playing->App().GetCurrentLevelName()].push_back(milliseconds);
    };
    ForgetPeak();
    // As on a display of 50 Hz. The first frame of a screen takes longest, and would weigh too much among fewer.
    Player player(game, {.drawEvery = 2, .onFrame = note});
    if (!GiveFirstName(player, "Wren")) return;
    player.App().SwitchScreenMode(true);  // without a display, full screen would be stretched by the processor
    playing = &player;
    if (!PlayEverything(player)) return;
    RestInMenus(player);
    playing = nullptr;

    for (auto [level, times] : byLevel) {
        std::string name = "frame-" + level;
        std::ranges::replace(name, ' ', '-');
        Measure(name).PrintTaken(Quantile(times, 0.5), level.ends_with("_MOVIE") ? 8 : 4);
    }
    Measure("slowest-frame").PrintTaken(Quantile(all, 0.99), 12);
    Measure("peak-memory").PrintTaken(PeakMegabytes(), 400);
    const double settled = MeasurePeakOf("Finn", player);  // by now, what is kept for the whole run has been loaded
    Measure("peak-memory-played-again").PrintTaken(MeasurePeakOf("Ida", player), settled * 1.05);
    MeasureLoading(player.App());
}

const Benchmark cChapter("chapter", MeasureChapter);

}
