#pragma once
#include "game/menus/dialogs/ConfirmDialog.h"

// The game's last screen: its one button ends the program. Without that button any click does.
class SurveyBoard : public ConfirmDialog {
public:
    explicit SurveyBoard(BaseApp& app);

    void Update() override { CommonMenuWidget::Update(); }
    void Draw(Lumo::Graphics& graphics) override;
    using Widget::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void OnConfirmOk() override;
    void OnClosed() override {}  // the application deletes it, as it does every screen
};
