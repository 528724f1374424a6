#pragma once
#include "game/frame/buttons/AnimatedButton.h"

class HoverToolTip;
class K7ISpyBoard;
class Tarvik2App;

// Buys one kind of hint. It is dark while the flask holds too little, and sparkles when there is enough again.
class HintButton : public AnimatedButton {
public:
    HintButton(Tarvik2App& app, K7ISpyBoard& board, const XmlNode& element, HoverToolTip& tip);

    void Update() override;
    void MouseEnter() override;
    void MouseLeave() override;
    using AnimatedButton::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;
    using AnimatedButton::MouseUp;
    void MouseUp(int x, int y, int button, int clickCount) override;

    const std::string hintType;
    const float cost;

private:
    void DrawFace(Lumo::Graphics& tinted) override;

    const float& charge;
    K7ISpyBoard& board;
    HoverToolTip& tip;
    bool wasLocked = true;  // no fanfare for hints that are ready from the start
};
