#pragma once
#include "game/shell/transition/BoardSwitchEffectBase.h"
#include "game/shell/transition/WavedGrid.h"

// The old screen leaves in a ripple, along with whatever is over it and does not stay for the next screen.
class WavedSwitcher : public BoardSwitchEffectBase {
public:
    WavedSwitcher(BaseApp& app, const std::string& path);

    bool AcceptsBoard(Lumo::Widget* newBoard, const std::string& name) override;
    bool Prepare() override;
    void UpdatePartial(float fraction) override;
    void Draw(Lumo::Graphics& graphics) override { grid->DrawGrid(graphics); }

private:
    Lumo::Ref<WavedGrid> grid;
};
