#pragma once
#include "tests/player/Player.h"

class CardGraphic;
enum class FortunePlace;

// Dame Ilka's tiles, patience and fortunes, by mouse. Winning includes seeing the board out to its hand-back.
bool WinTiles(Player& player);
bool WinSolitaire(Player& player);                     // or gives up, where the game offers nothing else
bool HearFortune(Player& player, FortunePlace place);  // until it is told; the player is still there

// The moves that they are made of, as made by somebody who does not plan ahead. None waits for what is in the air.
void TakeTilePair(Player& player);
void MakeSolitaireMove(Player& player);  // a pair, else the stock, else a shuffle
void DealFromStock(Player& player);      // or takes the piles back
void ClickCard(Player& player, const CardGraphic& card);
Point MiddleOf(const Rect& rect);
