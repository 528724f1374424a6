#pragma once

// How music gives way to a melody that plays over it: at once. It comes back as a story's music comes in.
class Ducking {
public:
    void Start(float fraction, float seconds);
    void End();                  // before its time
    bool Update(float seconds);  // true when the share has changed

    float GetShare() const { return share; }  // of the music's volume

private:
    double time = 0, end = 0;
    bool running = false;
    float share = 1, add = 0;  // and what comes back in a second
};
