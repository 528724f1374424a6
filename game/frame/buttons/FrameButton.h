#pragma once
#include "framework/ui/controls/ButtonWidget.h"
#include "game/frame/buttons/ButtonSounds.h"
#include "game/frame/buttons/Sparks.h"

class BaseApp;

// What all buttons of the play frame share: the level's tint, their sounds and their sparks.
class FrameButton : public Lumo::ButtonWidget {
public:
    FrameButton(BaseApp& app, int id, Lumo::ButtonListener* listener) : ButtonWidget(id, listener), app(app) {}

    void AnnounceReady();  // with sparks and sound
    Point GetMiddle() const { return {width / 2, height / 2}; }
    Point GetCenter() const { return {x + width / 2, y + height / 2}; }  // in the parent's coordinates

    void UpdatePartial(float steps) override;
    void Draw(Lumo::Graphics& graphics) override;
    void MouseEnter() override;
    using ButtonWidget::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;

    ButtonSounds sounds;
    Sparks sparks;

protected:
    void LoadLook(const XmlNode& element);  // the four pictures, perhaps strips of cels; place, size and sounds
    void LoadLabel(const XmlNode& element);
    virtual void DrawFace(Lumo::Graphics& tinted) { ButtonWidget::Draw(tinted); }
    bool IsClick() const;  // in MouseUp: whether it ends a click

    BaseApp& app;
};
