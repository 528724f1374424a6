#pragma once
#include <memory>
#include <string>

#include "game/frame/buttons/AnimatedButton.h"
#include "game/frame/hints/HoverToolTip.h"
#include "game/graphic/pictures/RenderTarget.h"

class K7HintHandler;
class ParticlesWrapper;
class XmlFile;

// A minigame's hint button. After each hint it lies under a cover, which draws back as it charges.
class K7ProgressHintButton : public AnimatedButton {
public:
    K7ProgressHintButton(BaseApp& app, XmlFile& interfaceFile, Lumo::ButtonListener* listener, K7HintHandler& handler);
    ~K7ProgressHintButton() override;

    void SetRechargeTime(float seconds);  // and recharges; 0 changes nothing
    void Recharge();
    bool IsCharging() const { return progress < rechargeTime; }
    bool hintRunning = false;  // the board's to set: it looks pressed meanwhile

    void OnDetached(Lumo::WidgetManager* oldManager) override;
    void UpdatePartial(float steps) override;
    void MouseEnter() override;
    void MouseLeave() override;
    using AnimatedButton::MouseDown;
    using AnimatedButton::MouseUp;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseUp(int x, int y, int button, int clickCount) override;

private:
    void LoadCover(const XmlNode& element);
    void Charge(float seconds);
    void ShowCharge();
    void DrawFace(Lumo::Graphics& tinted) override;
    void DrawCover(Lumo::Graphics& tinted);
    void ComposeBubbles(int edge);

    K7HintHandler& hintHandler;
    std::string hintType;
    HoverToolTip tooltip;
    float rechargeTime = 0, progress = 0;

    Lumo::Ref<Lumo::MemoryImage> cover, mask;
    Point coverPlace;
    std::unique_ptr<ParticlesWrapper> bubbles;  // along the cover's edge
    RenderTarget bubbleBuffer;
};
