#pragma once
#include "framework/ui/Widget.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/HighlightParticles.h"
#include "game/graphic/pictures/SelectionMaskDrawer.h"

class XmlFile;

// The spotlight of a tutorial: it darkens all but a spot, which glides to its place and then pulses among sparks.
class ToolTipShadowWidget : public Lumo::Widget {
public:
    ToolTipShadowWidget(Lumo::Widget& owner, XmlFile& style);  // the owner gets its clicks

    void SetSpot(const Rect& spot);
    void SetFullScreen(const Rect& spot);  // the dark closes in from the edges, or turns back if it is still opening
    bool IsMoving() const { return clock < animTime; }
    Rect GetCurrentSpot() const;

    bool IsPointSolid(int, int) const override { return owner.parent; }  // else it only fades
    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    using Widget::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override { owner.MouseDown(x, y, button, clickCount); }

private:
    float GetPulseScale() const;
    void ShadeAround(Lumo::Graphics& graphics, const Rect& lit) const;

    Lumo::Widget& owner;
    SelectionMaskDrawer mask;
    Color shade{0, 0, 0, 0};
    float animTime, pulseTime, pulseScale, particlePulseScale;
    Lumo::Ref<graphic::Graphic> clickAnywhere;
    HighlightParticles highlight;

    Rect previous, target;
    double clock = 0;  // seconds since the spot set out
};
