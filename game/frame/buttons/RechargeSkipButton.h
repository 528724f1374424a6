#pragma once
#include "game/frame/buttons/FrameButton.h"

// Lets the player skip a puzzle after trying it for a while; meanwhile the button fills up.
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
