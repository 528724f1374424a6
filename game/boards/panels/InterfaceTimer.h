#pragma once
#include "game/graphic/nodes/Graphic.h"

class BaseApp;

// The round clock of the timed minigames. It only shows the time: no level ends when it runs out.
class InterfaceTimer {
public:
    InterfaceTimer(BaseApp& app, float duration);
    ~InterfaceTimer();

    void Advance(float seconds);  // called by its board at every step
    void Draw(Lumo::Graphics& graphics);
    float RemainingTime() const;
    int RemainingSeconds() const;
    std::string GetDigits() const;  // "02:05"

    void DecreaseTime(int* penaltyCount, float seconds);  // the count may be null

    // Pauses nest.
    void Pause();
    void Resume();
    bool IsPaused() const { return pauseCount > 0; }

private:
    using Node = Lumo::Ref<graphic::Graphic>;

    bool IsTimeLow() const;
    void UpdateLowTimeSound();

    BaseApp& app;
    float duration;
    double elapsed = 0;
    int pauseCount = 0;
    bool penalised = false, isLowTimeHeard = false;
    Node text, arrow, arrowLight, center, centerLight, circle1, circle2, circle3;
};
