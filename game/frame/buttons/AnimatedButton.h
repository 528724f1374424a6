#pragma once
#include "game/frame/buttons/FrameButton.h"

// A button whose hover and pressed pictures are strips of cels. A strip plays while the mouse is over the button, and
// then to its end.
class AnimatedButton : public FrameButton {
public:
    using FrameButton::FrameButton;
    virtual void Load(const XmlNode& element);

    void UpdatePartial(float steps) override;
    void MouseEnter() override;
    void MouseLeave() override;
    using FrameButton::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;

    int GetCel() const { return frame; }

protected:
    void DrawFace(Lumo::Graphics& tinted) override;
    void DrawHeldFace(Lumo::Graphics& tinted);  // as if the mouse pressed it
    void PlayPressedOnce();

private:
    void Animate(float seconds);

    float fps = 1;
    int frameCount = 1;
    bool loop = false;

    Lumo::Image* strip = nullptr;  // one of the button's pictures
    bool hovering = false;
    int frame = 0;
    float time = 0;
};
