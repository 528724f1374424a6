#pragma once
#include <algorithm>
#include <utility>

// One share in the application's CursorPinCount: while it is held the mouse does nothing. Its destructor releases it.
class CursorPin {
public:
    explicit CursorPin(int& count) : count(count) {}
    ~CursorPin() { Hold(false); }
    CursorPin(const CursorPin&) = delete;
    CursorPin& operator=(const CursorPin&) = delete;

    void Hold(bool on) {
        if (std::exchange(held, on) != on) count = std::max(count + (on ? 1 : -1), 0);
    }
    bool IsHeld() const { return held; }

private:
    int& count;
    bool held = false;
};
