#pragma once
#include <memory>
#include <string>

#include "game/boards/finish/LevelFinishedEffectBase.h"
#include "game/shell/transition/WavedGrid.h"

// A banner that ripples like a reflection.
class WavedLevelFinishedEffect : public LevelFinishedEffectBase {
public:
    static std::unique_ptr<WavedLevelFinishedEffect> Load(const std::string& path);  // null if it would never end
    explicit WavedLevelFinishedEffect(const Lumo::Ref<WavedGrid>& grid) : grid(grid) {}

    void Start() override { running = true; }
    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override { grid->DrawGrid(graphics); }
    bool IsRunning() const override { return running; }

private:
    Lumo::Ref<WavedGrid> grid;
    bool running = false;
    float time = 0;
};
