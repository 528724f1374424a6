#include "tests/player/plays/Journal.h"

#include <thread>

#include "tests/player/Player.h"

bool PassJournal(Player& player) { return !player.App().Journal->IsLoadingScreen() || CloseJournal(player); }

bool CloseJournal(Player& player) {
    const K7Journal& journal = *player.App().Journal;
    const auto isReady = [&] {
        // Building a level takes real time, and game time would run out before it is done.
        if (player.App().Loader->IsBusy()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return !journal.IsShown() || journal.CanBeClosed();
    };
    if (!player.WaitUntil(isReady)) return false;
    if (journal.IsShown() && !ClickInJournal(player, K7Journal::CloseId)) player.Click({512, 384});
    // The next level may open it again.
    return player.WaitUntil(
        [&] { return !journal.IsShown() || (journal.CanBeClosed() && !journal.IsLoadingScreen()); });
}

bool ClickInJournal(Player& player, K7Journal::ButtonId button) {
    const K7Journal& journal = *player.App().Journal;
    if (!player.WaitUntil([&] { return journal.TakesInput(); }, 5)) return false;
    const std::optional<Point> place = journal.FindPlaceOf(button);
    if (place) player.Click(*place);
    return place.has_value();
}
