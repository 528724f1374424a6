#pragma once
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Shows a picture that others may show too. Without a picture it measures 0 and draws nothing.
class SharedImageGraphic : public Graphic {
public:
    explicit SharedImageGraphic(const Lumo::Ref<Lumo::Image>& image) : image(image) {}

    void Draw(Lumo::Graphics& graphics) override;
    // Any picture in this node's place, turned and scaled like it.
    virtual void DrawImage(Lumo::Graphics& graphics, Lumo::Image* picture, const Color& tint);

    Lumo::Image* GetImage() const override { return image.Get(); }
    bool HasImage() const override { return bool(image); }
    int GetWidth() const override { return image ? image->GetWidth() : 0; }
    int GetHeight() const override { return image ? image->GetHeight() : 0; }

    Lumo::Ref<Lumo::Image> image;
};

}
