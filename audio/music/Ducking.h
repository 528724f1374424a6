#pragma once

// Lowers the music at once when a melody plays over it, and brings it back as gradually as a story's music comes in.
class Ducking {
public:
    void Start(float fraction, float seconds);
    void End();                  // early
    bool Update(float seconds);  // true when the share has changed

    float GetShare() const { return share; }  // of the music's volume

private:
    double time = 0, end = 0;
    bool running = false;
    float share = 1, add = 0;  // and what it regains each second
};
