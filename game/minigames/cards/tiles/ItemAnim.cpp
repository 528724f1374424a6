#include "game/minigames/cards/tiles/ItemAnim.h"

#include <numbers>

#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/MoveEffector.h"
#include "game/graphic/effectors/RotateEffector.h"
#include "game/graphic/effectors/ScaleEffector.h"

namespace majong {

static constexpr FloatPoint cOffTheTable{700, 700};
static constexpr float cFullTurn = 2 * std::numbers::pi_v<float>;

ItemAnim::ItemAnim(const Lumo::Ref<Lumo::Image>& face, const Item& item) : SharedImageGraphic(face) {
    SetTopLeft(float(item.rect.x), float(item.rect.y));
}

void ItemAnim::FlyIn(Item& item, float start) {
    standsFor = &item;
    item.animating = true;
    Tumble(AddPoints(center, cOffTheTable), center, start);
}

void ItemAnim::FlyAway(const ParticlesWrapper* trail) {
    using namespace graphic;
    const FloatPoint to = AddPoints(center, cOffTheTable);
    AddEffector(new MoveEffector({0, 1}, center.x, center.y, to.x, to.y, new modifiers::SinExpand));
    AddEffector(new ScaleEffector({0.5f, 0.8f}, 1.2f, 0.8f));
    AddEffector(new RotateEffector({0.2f, 1}, 0, cFullTurn));
    if (trail) particles = trail->Clone();
}

void ItemAnim::Scatter(float start) {
    const auto drift = [] { return float(RandomBelow(10000)) * 0.06f - 300; };
    const float down = drift(), right = drift();
    Tumble(center, AddPoints(center, {right, down}), start);
}

void ItemAnim::Tumble(FloatPoint from, FloatPoint to, float start) {
    using namespace graphic;
    const TimeWindow flight{start, start + 0.5f};
    SetCenter(from.x, from.y);
    AddEffector(new MoveEffector(flight, from.x, from.y, to.x, to.y, new modifiers::SinDiminish));
    AddEffector(new ScaleEffector({start, start + 0.2f}, 1, 1.5f));
    AddEffector(new ScaleEffector({start + 0.3f, flight.end}, 1.5f, 1));
    AddEffector(new RotateEffector(flight, 0, cFullTurn));
}

void ItemAnim::Update(float seconds) {
    UpdateEffectors(seconds);
    if (particles) {
        particles->MoveTo(center.x, center.y);
        particles->Update(seconds);
        if (EffectorsFinished()) particles->Stop();
    }
    if (standsFor && IsOver()) standsFor->animating = false;
}

void ItemAnim::Draw(Lumo::Graphics& graphics) {
    SharedImageGraphic::Draw(graphics);
    if (particles) particles->Draw(graphics);
}

}
