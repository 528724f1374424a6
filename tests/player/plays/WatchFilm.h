#pragma once

class Player;

// Waits for a cut-scene and watches it until it has handed back. False when none comes, or it does not end.
bool WatchFilm(Player& player);
