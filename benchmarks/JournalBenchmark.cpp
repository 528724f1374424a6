#include "benchmarks/Measure.h"
#include "framework/display/accelerated/D3DInterface.h"
#include "framework/display/screen/DDInterface.h"
#include "tests/player/Player.h"
#include "tests/player/plays/Journal.h"

namespace {

// The journal over the chart room: nearly grown, open, and with a leaf in the air.
void MeasureJournal() {
    constexpr double budget = 4;
    SampleGame game;
    Player player(game, {.level = "Chart Room"});
    Tarvik2App& app = player.App();
    const auto draw = [&] {
        app.widgetManager->MarkAllDirty();
        app.widgetManager->DrawScreen();
        app.ddInterface->mD3DInterface->Flush();
    };
    app.Profiles->GetCurrent().journalValue = 3;
    app.ShowJournal();
    player.Wait(0.4f);
    Measure("journal-frame-growing").Ours(draw).PrintShare(budget);
    player.Wait(1);
    Measure("journal-frame-open").Ours(draw).PrintShare(budget);
    ClickInJournal(player, K7Journal::NextId);
    player.Wait(0.06f);
    Measure("journal-frame-turning").Ours(draw).PrintShare(budget);
    Measure("journal-loading")
        .Ours([&] {
            K7Journal another(app);
            another.StartLoading();
        })
        .PrintShare(500);
}

const Benchmark cJournal("journal", MeasureJournal);

}
