#pragma once
#include <memory>

#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/ParticlesWrapper.h"

namespace GameMatch3 {

// A piece of what the player is after. It rides on an element until that is matched, and then flies to its place.
class KeyPiece {
public:
    enum class State { InPool, Placed, Collected };
    struct Look {
        Lumo::Ref<graphic::Graphic> shadow;  // lies over the element that carries it
        float appearScale = 1, scale = 1;
    };

    KeyPiece(const XmlNode& node, const Look& look);

    void Spawn();
    void ReturnToPool();  // its element is gone without a match
    void Fly(float turnX);
    void SetParticles(std::unique_ptr<ParticlesWrapper> newParticles);
    void SetCenter(FloatPoint centre) { picture->SetCenter(centre.x, centre.y); }

    State GetState() const { return state; }
    bool IsSettled() const { return picture->EffectorsFinished(); }  // it neither appears nor flies
    FloatPoint GetTopLeft() const { return picture->GetTopLeft(); }

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);
    void DrawOverlay(Lumo::Graphics& graphics);  // over its element

private:
    void MoveParticles();

    Look look;
    Lumo::Ref<graphic::Graphic> picture;
    FloatPoint place;  // of its top left corner
    std::unique_ptr<ParticlesWrapper> particles;
    State state = State::InPool;
};

}
