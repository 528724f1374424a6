#pragma once
#include "framework/display/images/MemoryImage.h"
#include "game/ispy/closeups/SublocationFader.h"

namespace ispy {

// Lays the game's colour for close-ups over the scene.
class SublocationDarkenFader : public SublocationFader {
public:
    void CaptureOpen(Level& scene, SubLocationBase& closeUp) override;
    void CaptureClose(SubLocationBase& closeUp) override;
    void Draw(Lumo::Graphics& graphics) override;

protected:
    Color GetBackdropColor() const override;

private:
    Lumo::Ref<Lumo::MemoryImage> background;
};

}
