#pragma once
#include <random>

#include "tests/player/Player.h"

// Does to the game whatever mouse, keys and desktop allow, at any moment. The same seed gives the same moves.
class CarelessHands {
public:
    CarelessHands(Player& player, unsigned seed) : player(player), chance(seed) {}

    void Move();
    void LetGo();  // of the buttons that it holds

private:
    int Below(int limit) { return int(chance() % unsigned(limit)); }
    Point Anywhere() { return {Below(player.App().width), Below(player.App().height)}; }
    Point Nearby();  // where it was last
    Player::Button AnyButton() { return Below(6) ? Player::Left : Player::Right; }

    void ClickAnywhere() { player.Click(place = Anywhere(), AnyButton()); }
    void ClickNearby() { player.Click(place = Nearby()); }
    void ClickButton();
    void DragNearby();
    void DragOutOfWindow();
    void Hover() { player.Move(place = Anywhere()); }
    void HoldOrRelease();
    void TurnWheel();
    void PressKey();
    void Type();
    void Pause();
    void LoseFocus();
    void Minimize();
    void SwitchScreenMode();
    void Idle() { player.Wait(float(Below(100)) / 100); }

    Player& player;
    std::mt19937 chance;
    Point place;
    bool held[2] = {};  // by button
};
