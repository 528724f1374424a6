#pragma once
#include "game/ispy/effects/Effect.h"

namespace ispy {

// Plays one effect, or several as one, again and again with pauses. It steps them in addition to their layers, so they
// run twice as fast; scene files are timed for that.
class EffectIdleWrapper : public Effect {
public:
    explicit EffectIdleWrapper(const XmlNode& timing);

    void Start() override;
    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    void Stop() override;  // Stop and Finish end only the current run
    void Finish() override;
    bool IsFinished() const override { return false; }

    Effects wrapped;

private:
    void BeginRun(float seconds);
    void ContinueRun(float seconds);
    void BeginPause();

    float timeout, timeoutRand;  // between two runs
    float ttl, ttlRand;          // of a run; 0: as long as it takes
    float countdown;             // to the next run
    float remaining = -1;        // of this one
    bool running = false;
};

}
