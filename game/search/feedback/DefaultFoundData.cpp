#include "game/search/feedback/DefaultFoundData.h"

#include <numbers>

#include "game/graphic/effectors/MoveEffector.h"
#include "game/graphic/effectors/RotateEffector.h"
#include "game/ispy/layers/Layer.h"
#include "game/ispy/objects/Object.h"

namespace ispy {

DefaultFoundData::DefaultFoundData(Object& object, std::unique_ptr<ParticlesWrapper> particles, bool orbit,
                                   FloatPoint target)
    : FoundData(object), layer(*object.CurrentStateLayer()) {
    constexpr graphic::TimeWindow flight{1.45f, 2.15f};
    const FloatPoint start = GetScreenPlace();
    sparkle.Start(std::move(particles), orbit, start);
    LiftFromScene();
    AddPulse(0.75f);
    layer.graphic->AddEffector(
        new graphic::MoveEffector(flight, start.x, start.y, target.x, target.y, new graphic::modifiers::SinExpand));
    layer.graphic->AddEffector(new graphic::RotateEffector(flight, 0, 2 * std::numbers::pi_v<float>));
    FadeAtLanding(2.0625f, flight.end, 255);
}

void DefaultFoundData::Update(float seconds) {
    sparkle.Update(seconds);
    layer.Update(seconds);
}

void DefaultFoundData::Draw(Lumo::Graphics& graphics) {
    layer.Draw(graphics);
    sparkle.Draw(graphics);
}

}
