#pragma once
#include "game/frame/buttons/FrameButton.h"

// Lets the player pass over a puzzle, after having tried it for a while: the button fills up meanwhile.
class RechargeSkipButton : public FrameButton {
public:
    RechargeSkipButton(BaseApp& app, const XmlNode& element, Lumo::ButtonListener* listener);

    void Restart(float seconds);  // 0: for as long as before
    void UpdatePartial(float steps) override;

    Point home;
    bool skipAllowed = false;

private:
    void ShowCharge();
    void DrawFace(Lumo::Graphics& tinted) override;
    void DrawChargingLabel(Lumo::Graphics& tinted) const;

    Lumo::Ref<Lumo::Image> background, progress, foreground, textImage;
    Point progressPlace;
    float duration = 0;
    float elapsed = 0;
};
