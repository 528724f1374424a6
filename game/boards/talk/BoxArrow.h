#pragma once
#include "framework/display/images/Image.h"
#include "framework/ui/Widget.h"

// What the arrows of speech boxes and tooltips share: they fade in with their box, and treat the mouse as it does.
class BoxArrow : public Lumo::Widget {
public:
    explicit BoxArrow(float animTime) : animTime(animTime) { hasAlpha = true; }

    void SkipPopIn() { clock = animTime; }

    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    using Widget::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseMove(int x, int y) override;

protected:
    enum class Turn { None, Mirrored, UpsideDown };
    void Restart(Lumo::Widget* owner, Lumo::Image* picture, Turn turn, Point corner);  // as large as the picture

private:
    Lumo::Widget* owner = nullptr;
    Lumo::Image* picture = nullptr;  // one of the application's
    Turn turn = Turn::None;
    float animTime;
    float clock = 0;
};
