#pragma once
#include <array>
#include <memory>
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "framework/ui/controls/ButtonListener.h"
#include "game/ispy/effects/ISpyLayerTextEffect.h"

namespace ispy {
class Level;
}

// A button made of a scene's layers, one for each of its states. Without one for the mouse over it, it keeps its normal
// look; any other state without a layer leaves its look unchanged.
class ISpyButton {
public:
    using State = ispy::ISpyLayerTextEffect::State;

    // Without `show` its layers stay as the scene has them until its state is first refreshed.
    ISpyButton(Lumo::ButtonListener* listener, const XmlNode& element, ispy::Level& scene, bool show = true);
    ISpyButton(const ISpyButton&) = delete;
    ISpyButton& operator=(const ISpyButton&) = delete;
    virtual ~ISpyButton() = default;

    // Mouse, with a widget's click codes.
    bool HitTest(int x, int y) const;
    bool CanBeClickedAt(int x, int y) const;  // its picture stays under the mouse until the release
    bool MouseMove(int x, int y);             // whether it is hovered now
    virtual void MouseEnter();
    virtual void MouseLeave();
    void MouseDown(int x, int y, int clickCode);
    void MouseUp(int x, int y, int clickCode);
    bool IsPressed() const { return pressKind != NoPress; }

    void SetDisabled(bool disable);
    bool IsDisabled() const { return disabled; }

    // Its caption, if it has one.
    void SetText(const std::string& text);
    std::string GetText() const { return caption ? caption->GetText() : ""; }
    Lumo::Font* GetFont() const { return caption ? caption->GetFont() : nullptr; }

    // Its layers; any may be null.
    ispy::Layer* GetLayer(State state = State::Normal) const { return layers[state]; }
    ispy::Layer* GetCurrentLayer() const { return currentLayer; }
    void HideLayers();  // all but that of its state
    void RefreshImage();

    int id;

private:
    enum PressKind { NoPress, LeftPress, OtherPress };
    static PressKind KindOf(int clickCode) { return clickCode > 0 && clickCode != 3 ? LeftPress : OtherPress; }
    State GetState() const;

    Lumo::ButtonListener* listener;
    std::array<ispy::Layer*, 4> layers{};  // by state
    ispy::Layer* currentLayer = nullptr;
    std::unique_ptr<ispy::ISpyLayerTextEffect> caption;
    std::string pressSound = "buttonclick", hoverSound = "buttonhover";
    bool disabled = false;
    bool hovering = false;
    PressKind pressKind = NoPress;
};
