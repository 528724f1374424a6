#pragma once
#include "game/graphic/pictures/ScreenshotImage.h"
#include "game/ispy/closeups/SublocationDarkenFader.h"

namespace ispy {

// Lays a blurred, darker copy of the screen over the scene.
class SublocationBlurFader : public SublocationDarkenFader {
public:
    void CaptureOpen(Level& scene, SubLocationBase& closeUp) override {
        constexpr int blurRadius = 3, darkening = 2;
        SublocationDarkenFader::CaptureOpen(scene, closeUp);
        backdrop = new graphic::ScreenshotImage(blurRadius, darkening);
        backdrop->SetColor({0, 0, 0, 0});
    }

protected:
    Color GetBackdropColor() const override { return Color::White; }
};

}
