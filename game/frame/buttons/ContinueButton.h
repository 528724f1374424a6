#pragma once
#include "game/frame/buttons/IFaceButton.h"

// Lets the player look at a solved puzzle before going on. It is heard when it has slid in.
class ContinueButton : public IFaceButton {
public:
    using IFaceButton::IFaceButton;
    void StartBlink() override { ShowReady(); }
};
