#pragma once
#include <optional>
#include <string>

#include "game/ispy/objects/Object.h"
#include "tests/player/Player.h"

// Hidden-object levels, by mouse. Winning includes seeing the board out to its hand-back.
bool WinSearch(Player& player);
bool WinSearchByHints(Player& player);  // it touches only what a hint has pointed at

// The moves that they are made of.
bool MakeSearchMove(Player& player);  // one that leads on, if there is any; it waits for what comes of it
std::optional<Point> FindPointOn(Player& player, const ispy::Object& object);  // where a click reaches it now
bool TakeIntoHand(Player& player, const ispy::Object& item);
bool BuyHint(Player& player, const std::string& type, int cell);  // waits for the charge; true if a hint then runs
