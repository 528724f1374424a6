#pragma once
#include "game/frame/buttons/IFaceButton.h"

// Lets the player look at a solved puzzle before going on. It sounds and sparkles once it has slid in.
class ContinueButton : public IFaceButton {
public:
    using IFaceButton::IFaceButton;
    void StartBlink() override { ShowReady(); }
};
