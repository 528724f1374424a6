#pragma once
#include <memory>

#include "game/graphic/nodes/SharedImageGraphic.h"
#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/minigames/match3/elements/Match3Drawer.h"

namespace GameMatch3 {

class KeyPiece;

// One of the things that are matched. It is owned by the grid, or by the part that swaps, removes, drops or throws it.
class Match3Element {
public:
    Match3Element(const std::string& type, const Match3Drawer& images);

    void SetPosition(FloatPoint centre);
    FloatPoint GetPosition() const { return picture->center; }
    void SetAlpha(int alpha);

    void SetKeyPiece(KeyPiece* piece);  // it rides along, but is not owned
    KeyPiece* GetKeyPiece() const { return keyPiece; }
    void AttachParticles(std::unique_ptr<ParticlesWrapper> newParticles);
    void StopParticles();

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);
    void DrawParticles(Lumo::Graphics& graphics) const;
    Lumo::Ref<Lumo::Image> GetImage() const { return picture->image; }

    const std::string type;
    const Match3Drawer::Record& look;
    Point cell{-1, -1};

private:
    void DrawPicture(Lumo::Graphics& graphics);

    Lumo::Ref<graphic::SharedImageGraphic> picture, shadow;
    KeyPiece* keyPiece = nullptr;
    std::unique_ptr<ParticlesWrapper> particles;  // while it is selected, and until they have died down
};

}
