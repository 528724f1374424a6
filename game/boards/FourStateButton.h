#pragma once
#include <memory>

#include "framework/ui/controls/ButtonWidget.h"
#include "game/boards/ButtonDesc.h"

class ParticlesWrapper;

// The game's image button: it makes a sound under the mouse, greys its label while disabled and may sparkle.
class FourStateButton : public Lumo::ButtonWidget {
public:
    FourStateButton(int id, Lumo::ButtonListener* listener, const Color& color, const Color& disabledColor);
    ~FourStateButton() override;

    void PlaceAt(int x, int y);  // in the size of its normal image

    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void MouseEnter() override;
    void MouseLeave() override;
    using ButtonWidget::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;

    std::unique_ptr<ParticlesWrapper> particles;

private:
    void SetLabelColor(const Color& labelColor);

    Color color;
    Color disabledColor;
    bool drawnDisabled = false;
};

// Both make a button that looks as described; only the second puts it in its place.
std::unique_ptr<FourStateButton> NewFourStateButton(int id, Lumo::ButtonListener* listener, const ButtonDesc& desc);
std::unique_ptr<FourStateButton> CreateFourStateButton(int id, Lumo::ButtonListener* listener, const ButtonDesc& desc);
