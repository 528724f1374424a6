#pragma once
#include "game/graphic/pictures/RenderTarget.h"
#include "game/graphic/text/TextGraphic.h"

namespace graphic {

// One line of text, written once into a picture that is then drawn and scaled. The colour is part of that picture:
// after changing anything but the text and the opacity, call Measure and Render.
class ScaledImageText : public TextGraphic {
public:
    explicit ScaledImageText(const Lumo::Ref<Lumo::Font>& font);

    void SetText(const std::string& newText) override;
    virtual void Measure() { MeasureLine(); }
    virtual void Render();
    void Draw(Lumo::Graphics& graphics) override;
    void ReleaseResources() override { font = nullptr; }

    Lumo::Image* GetImage() const override { return rendered.image.Get(); }
    bool HasImage() const override { return bool(rendered.image); }

protected:
    RenderTarget rendered;
};

}
