#pragma once
#include "framework/display/geometry/Point.h"

class BaseApp;

// Takes the cursor out of the player's hand: it whirls to a place near the middle of the screen, and the mouse does
// nothing until it is there.
class CursorFlight {
public:
    explicit CursorFlight(BaseApp& app) : app(app) {}
    ~CursorFlight();
    CursorFlight(const CursorFlight&) = delete;
    CursorFlight& operator=(const CursorFlight&) = delete;

    void Start();  // nothing while one runs
    void Update(float seconds);
    bool IsRunning() const { return clock >= 0; }
    Point GetCurrent() const { return current; }  // where the cursor must be now, on the screen

private:
    void Finish();

    BaseApp& app;
    Point from, to, current;
    float radius = 50;
    float turn = 0;    // radians in all
    float clock = -1;  // seconds; below 0 it rests
};
