#pragma once
#include <memory>

#include "game/graphic/nodes/SharedImageGraphic.h"
#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/minigames/cards/tiles/Item.h"

namespace majong {

// The face of a tile in the air. It sets out from the tile's place, for one of three flights.
class ItemAnim : public graphic::SharedImageGraphic {
public:
    ItemAnim(const Lumo::Ref<Lumo::Image>& face, const Item& item);

    void FlyIn(Item& item, float start);  // stands in for the tile, which must last until it has landed
    void FlyAway(const ParticlesWrapper* trail);
    void Scatter(float start);

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    bool IsOver() const { return EffectorsFinished() && (!particles || particles->IsFinished()); }

private:
    void Tumble(FloatPoint from, FloatPoint to, float start);

    Item* standsFor = nullptr;
    std::unique_ptr<ParticlesWrapper> particles;
};

}
