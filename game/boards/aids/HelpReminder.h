#pragma once
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"

class InterfaceTimer;
class MinigamesButtons;

// Makes a minigame's help button sparkle. A board without a clock or without buttons passes null, and nothing happens.
class HelpReminder {
public:
    void MarkTime(const InterfaceTimer* timer);
    bool IsDue(const InterfaceTimer* timer) const;  // long after the mark

    void Start(MinigamesButtons* buttons) const;
    static bool IsRunning(MinigamesButtons* buttons);
    static void Stop(MinigamesButtons* buttons);

private:
    ParticlesAutoStopWrapper model{"ps/help_btn.ps", 3};
    float mark = 0;  // seconds that were left on the clock
};
