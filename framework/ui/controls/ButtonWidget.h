#pragma once
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/display/Font.h"
#include "framework/display/images/Image.h"
#include "framework/ui/Widget.h"

namespace Lumo {

class ButtonListener;

// A push button: drawn from a picture for each state, from parts of one picture, or plain. A click is a release over
// the button, reported to the listener as ButtonReleased.
class ButtonWidget : public Widget {
public:
    ButtonWidget(int id, ButtonListener* listener);

    // Looks.
    virtual void SetFont(Font* font);  // keeps a copy
    virtual void DeleteImages();
    void SetDisabled(bool disabled) override;
    void Draw(Graphics& graphics) override;
    virtual void DrawButtonImage(Graphics& graphics, Image* image, const Rect& source, int x, int y);
    virtual bool IsButtonDown() const { return isDown && isOver && !disabled; }

    // Hooks for buttons that can call attention to themselves.
    virtual void StartBlink() {}
    virtual void StopBlink() {}

    using Widget::MouseDown;
    using Widget::MouseUp;
    void Update() override;
    void MouseEnter() override;
    void MouseLeave() override;
    void MouseMove(int x, int y) override;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseUp(int x, int y, int button, int clickCount) override;

    enum ButtonColor { LabelColor, HoverLabelColor, DarkEdgeColor, LightEdgeColor, ShadeColor, BodyColor };
    enum Alignment { AlignCenter = 0, AlignRight = 1, AlignLeft = 2 };

    int id;
    std::string label;
    int labelAlignment = AlignCenter;
    Ref<Font> font;
    // A state with a rectangle is a part of the normal image.
    Ref<Image> normalImage, overImage, downImage, disabledImage;
    Rect normalRect, overRect, downRect, disabledRect;
    int labelOffsetX = 0, labelOffsetY = 0;
    bool inverted = false;  // pressed and unpressed looks are exchanged
    bool invisible = false;
    bool noFrame = false;  // the plain look is its label only
    ButtonListener* listener;
    double overAlpha = 0;                      // how far the over image has faded in
    double fadeOutSpeed = 0, fadeInSpeed = 0;  // each update; 0: at once

protected:
    static bool IsGiven(const Ref<Image>& image, const Rect& rect) { return image || rect.width != 0; }
    void EnsureFont(int points);

private:
    bool ShowsHover() const;
    void DrawPictures(Graphics& graphics, bool pressed);
    void DrawReleasedPicture(Graphics& graphics);
    void DrawPlain(Graphics& graphics, bool pressed);
    void DrawLabel(Graphics& graphics, bool pressed, bool hasPictures);
};

}
