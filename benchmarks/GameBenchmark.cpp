#include <algorithm>
#include <cstdlib>
#include <functional>
#include <utility>

#include "benchmarks/Measure.h"
#include "framework/app/basics/Helpers.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/menus/journal/K7Journal.h"
#include "game/shell/Tarvik2App.h"
#include "game/shell/screens/SplashScreen.h"
#include "platform/files/Files.h"
#include "platform/system/Time.h"
#include "tests/TempFolder.h"

namespace {

double Now() { return double(platform::Nanoseconds()) / 1e6; }

// The sample game, with players of its own.
struct SampleGame {
    SampleGame() {
        setenv("XDG_DATA_HOME", players.path.c_str(), 1);
        platform::SetCurrentFolder(folder);
    }
    std::string folder = GetFileDir(platform::ExecutablePath()) + "/../game";
    TempFolder players;
};

void PlayUntil(Tarvik2App& app, const std::function<bool()>& isReached) {
    while (!app.shutdown && !isReached()) app.UpdateApp();
}

// As in all measurements, only the best of a few runs counts, so that a busy moment of the machine does no harm.
double BestOf(const std::function<double()>& take) { return std::min({take(), take(), take()}); }

// From the program's entry until a splash picture is on the screen.
void MeasureStart() {
    SampleGame game;
    Measure("start-to-first-splash")
        .PrintTaken(BestOf([&] {
                        const double begin = Now();
                        Tarvik2App app("");
                        app.changeDir = game.folder;
                        app.Init();
                        app.PreStart();
                        PlayUntil(app,
                                  [&] { return dynamic_cast<SplashScreen*>(app.CurrentScreen) && app.drawCount > 0; });
                        return Now() - begin;
                    }),
                    1000);
}

// The longest turn of the main loop while a board takes two seconds to load its pictures, and is then shown.
void MeasureLoading() {
    SampleGame game;
    Tarvik2App app("-nologo");
    app.changeDir = game.folder;
    app.Init();
    app.PreStart();
    app.Loader = std::make_unique<LevelLoader>([&](const std::string& name) {
        for (const double end = Now() + 2000; name != "Main Menu" && Now() < end;)
            LoadAppImageDefault("levels/chart_room/chart_room");
        return app.Factory->LoadLevel(name);
    });
    Measure("longest-turn-while-loading")
        .PrintTaken(BestOf([&] {
                        double longest = 0;
                        PlayUntil(app, [&] { return app.GetCurrentLevelName() == "Main Menu"; });
                        app.SwitchToBoard("Chart Room", false);
                        PlayUntil(app, [&, last = Now()]() mutable {
                            const double now = Now();
                            longest = std::max(longest, now - std::exchange(last, now));
                            app.Journal->ButtonReleased(K7Journal::CloseId);
                            return app.GetCurrentLevelName() == "Chart Room";
                        });
                        app.GoToMainMenu();
                        return longest;
                    }),
                    50);
}

Benchmark start("start-to-first-splash", MeasureStart);
Benchmark loading("longest-turn-while-loading", MeasureLoading);

}
