#pragma once

class Player;

// Waits for a cut-scene and watches it until it has handed back, and passes the journal after it. False when none
// comes, or it does not end.
bool WatchFilm(Player& player);
