#pragma once

namespace Lumo {
class Graphics;
}

// What a solved minigame shows before it ends. No board of this game uses it.
class FinishEffect {
public:
    virtual ~FinishEffect() = default;

    virtual void Start() { state = State::Running; }
    virtual bool IsStarted() const { return state != State::Idle; }
    virtual bool IsFinished() const { return state == State::Finished; }

    virtual void Update(float seconds) {
        if (!IsStarted()) return;
        elapsed += seconds;
        if (stopTime > 0 && stopTime < elapsed) Finish();
        else Advance(seconds);
    }
    virtual void Draw(Lumo::Graphics&) {}

    float stopTime = -1;  // seconds; without one the effect must finish by itself

protected:
    virtual void Advance(float /*seconds*/) {}
    void Finish() { state = State::Finished; }

    float elapsed = 0;

private:
    enum class State { Idle, Running, Finished };
    State state = State::Idle;
};
