#pragma once
#include <cstdint>

#include "framework/display/images/MemoryImage.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Blurs a picture of 0xAARRGGBB pixels over `radius` pixels in all directions and divides its brightness. Outside of it
// all is black.
void BlurPicture(uint32_t* pixels, int width, int height, int radius, int divisor);

// A blurred, darkened copy of the screen that goes behind a dialog. It is taken when the node is first drawn, and
// dropped when the node is drawn invisible.
class ScreenshotImage : public Graphic {
public:
    ScreenshotImage(int blurRadius, int darkening);

    void Draw(Lumo::Graphics& graphics) override;
    virtual void Capture();

    Lumo::Image* GetImage() const override { return capture.Get(); }
    bool HasImage() const override { return true; }
    int GetWidth() const override { return capture ? capture->GetWidth() : 0; }
    int GetHeight() const override { return capture ? capture->GetHeight() : 0; }

private:
    int radius;
    int divisor;
    Lumo::Ref<Lumo::MemoryImage> capture;
};

}
