#include <algorithm>
#include <chrono>
#include <vector>

#include "benchmarks/Measure.h"
#include "framework/display/accelerated/D3DInterface.h"
#include "game/menus/movies/MovieBoard.h"
#include "tests/player/Player.h"

namespace {

// The player's own clock stands still meanwhile.
double MillisecondsToDraw(Tarvik2App& app) {
    const auto begin = std::chrono::steady_clock::now();
    app.widgetManager->MarkAllDirty();
    app.widgetManager->DrawScreen();
    app.ddInterface->mD3DInterface->Flush();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}

// The slowest of the frames at every half second of both films, with all that lies over them.
void MeasureFilmFrame() {
    double slowest = 0;
    for (const char* level : {"INTRO_MOVIE", "ENDING_MOVIE"}) {
        SampleGame game;
        Player player(game, {.level = level});
        for (; player.Find<mirela2::MovieBoard>([](auto& board) { return board.GetMovie(); }); player.Wait(0.5f)) {
            std::vector<double> times(5);
            std::ranges::generate(times, [&] { return MillisecondsToDraw(player.App()); });
            slowest = std::max(slowest, std::ranges::min(times));
        }
    }
    Measure("film-frame").PrintTaken(slowest, 8);
}

const Benchmark cFilmFrame("film-frame", MeasureFilmFrame);

}
