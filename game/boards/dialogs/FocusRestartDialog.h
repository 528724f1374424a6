#pragma once
#include <array>

#include "game/boards/aids/TextBlock.h"
#include "game/boards/dialogs/BoardDialog.h"

// After a failed attempt: continue, or play the level again. It does not slide.
class FocusRestartDialog : public BoardDialog {
public:
    FocusRestartDialog(BaseApp& app, const std::string& layoutPath);

    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void ButtonReleased(int id) override;

private:
    enum ButtonId { ContinueId, TryAgainId };

    std::array<TextBlock, 2> texts;
};
