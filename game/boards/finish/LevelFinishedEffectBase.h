#pragma once

namespace Lumo {
class Graphics;
}

// What a board shows when it is won. It is stepped and drawn only while it runs.
class LevelFinishedEffectBase {
public:
    virtual ~LevelFinishedEffectBase() = default;

    virtual void Start() = 0;
    virtual void Update(float seconds) = 0;
    virtual void Draw(Lumo::Graphics& graphics) = 0;
    virtual bool IsRunning() const = 0;
};
