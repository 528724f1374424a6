#include "tests/player/plays/WatchFilm.h"

#include "game/menus/movies/MovieBoard.h"
#include "tests/player/Player.h"
#include "tests/player/plays/Journal.h"

bool WatchFilm(Player& player) {
    constexpr float cLongestFilm = 60;
    const auto* board = player.WaitFor<mirela2::MovieBoard>();
    return board && player.WaitUntil([&] { return player.Find<mirela2::MovieBoard>() != board; }, cLongestFilm) &&
           PassJournal(player);
}
