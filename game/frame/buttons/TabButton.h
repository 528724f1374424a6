#pragma once
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/display/Font.h"
#include "framework/ui/Widget.h"
#include "game/frame/buttons/ButtonSounds.h"
#include "game/frame/buttons/Sparks.h"

class BaseApp;
class TabGroup;

// Brings its panel to the front of those that share a place, and blinks when there is something new on it.
class TabButton : public Lumo::Widget {
public:
    TabButton(BaseApp& app, Lumo::Widget& panel) : app(app), panel(panel) {}
    void Load(const XmlNode& element);

    void Select();  // nothing without a group
    bool IsSelected() const { return selected; }
    void StartBlink();
    bool IsBlinking() const { return blinkLeft > 0; }

    void UpdatePartial(float steps) override;
    void Draw(Lumo::Graphics& graphics) override;
    void MouseEnter() override;
    using Widget::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;

private:
    friend class TabGroup;
    void SetSelected(bool on);
    void LoadCaption(const XmlNode& element);
    void LoadBlink(const XmlNode& element);
    Lumo::Image* GetPicture() const;

    BaseApp& app;
    Lumo::Widget& panel;
    TabGroup* group = nullptr;
    bool selected = false;

    Lumo::Ref<Lumo::Image> normalImage, hoverImage, downImage;
    ButtonSounds sounds;
    std::string text;
    Lumo::Ref<Lumo::Font> font;
    Color textColor;
    Point textPlace;

    Sparks sparks;
    float blinkDuration = 0, blinkLeft = 0;
    bool blinkState = true;  // the pictures take turns too
};
