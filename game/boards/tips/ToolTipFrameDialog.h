#pragma once
#include "game/boards/talk/PopUpBox.h"
#include "game/boards/tips/ToolTipSide.h"

class BaseApp;

// The box of a tooltip. It may ask for a click in a line of small print.
class ToolTipFrameDialog : public PopUpBox {
public:
    ToolTipFrameDialog(BaseApp& app, const std::string& text, const BoxStyle& style, Lumo::Widget* owner, Point anchor,
                       bool continueLine);

    void Layout(const Rect& wanted, ToolTipSide side);  // taller when the text needs it

protected:
    void DrawContent(Lumo::Graphics& graphics) override;

private:
    BaseApp& app;
    std::string continueText;
};
