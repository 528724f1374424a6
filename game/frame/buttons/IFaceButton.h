#pragma once
#include "game/frame/buttons/FrameButton.h"

// The plain button of the play frame and its panels, with a label.
class IFaceButton : public FrameButton {
public:
    IFaceButton(BaseApp& app, const XmlNode& element, Lumo::ButtonListener* listener);

    virtual void ShowReady();
    void SetVisible(bool show) override;
    void StartBlink() override { sparks.Restart(); }
    void StopBlink() override { sparks.Stop(); }
};
