#pragma once
#include <cstdint>

namespace Lumo {

class LumoAppBase;

// What somebody who watches a demo can do with the keyboard. Times count back from the end of the recording.
class DemoControls {
public:
    explicit DemoControls(LumoAppBase& app) : app(app) {}

    // "+" "-" "=" speed, "P" pause, "N" one update, "M" "0" to the end, "4" to "9" near it, "J" "L" to a time or a
    // marker, "S" sound.
    void KeyChar(char character);
    void ShowMarkerList();
    void ShowJumpToTimeDialog();
    void ToggleDemoSound();
    void RestoreVolumes();

    // For the main loop.
    bool KeepsFastForwarding();  // mutes the sound when that begins, and unmutes it at the end
    bool TakeDrawTurn();         // meanwhile a frame a second is enough

    int fastForwardToUpdate = 0;
    bool fastForwardToMarker = false;
    bool fastForwardStep = false;

private:
    void JumpBeforeEnd(int64_t seconds);

    LumoAppBase& app;
    bool fastForwardMuted = false;
    uint32_t lastDrawTick = 0;
    double demoMusicVolume = 0, demoSfxVolume = 0;  // while the sound is off
};

}
