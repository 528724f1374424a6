#pragma once
#include "framework/display/geometry/Point.h"
#include "game/boards/CursorPin.h"

class BaseApp;

// Takes the cursor out of the player's hand: it whirls to a place near the middle of the screen, and the mouse does
// nothing until it is there.
class CursorFlight {
public:
    explicit CursorFlight(BaseApp& app);

    void Start();  // does nothing during a flight
    void Update(float seconds);
    void PutPointerBack();            // when the player has moved the mouse meanwhile
    void Stop() { pin.Hold(false); }  // the cursor stays where it is
    bool IsRunning() const { return pin.IsHeld(); }
    Point GetCurrent() const { return current; }  // where the cursor must be now, on the desktop

private:
    Point ToDesktop(Point inGame) const;

    BaseApp& app;
    CursorPin pin;
    Point from, to, current;
    Point goal;  // `to` in the game's pixels
    float radius = 50;
    float turn = 0;           // radians in all
    float clock = 0;          // seconds
    bool wasPutBack = false;  // in this step
};
