#include "game/search/feedback/K7FoundEffect.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/MoveAlongSplineEffector.h"
#include "game/graphic/effectors/RotateEffector.h"
#include "game/graphic/effectors/ScaleAdvEffector.h"
#include "game/ispy/layers/Layer.h"
#include "game/ispy/objects/Object.h"

K7FoundEffect::K7FoundEffect(ispy::Object& object, const Look& look, const Flight& flight,
                             ParticlesWrapperVector& leftovers)
    : FoundData(object),
      layer(*object.CurrentStateLayer()),
      trail(look.trail ? look.trail->Clone() : nullptr),
      trailDelay(look.trailDelay),
      leftovers(leftovers) {
    constexpr float takeOff = 0.8f, shrunk = 1.15f;
    const float landing = takeOff + flight.seconds;
    graphic::Graphic& picture = *layer.graphic;
    LiftFromScene();
    AddPulse(0.1f);
    picture.AddEffector(new graphic::AlphaEffector({0.45f, shrunk}, 255, 180));
    const float share = look.flySize / float(std::max({picture.GetWidth(), picture.GetHeight(), 1}));
    const float size = std::max(std::abs(picture.scaleX), std::abs(picture.scaleY));  // below 0 it is mirrored
    if (share > 0 && share < 1 && size > 0)
        picture.AddEffector(new graphic::ScaleAdvEffector({takeOff, shrunk}, picture.scaleX,
                                                          picture.scaleX * share / size, picture.scaleY,
                                                          picture.scaleY * share / size));
    picture.AddEffector(new graphic::MoveAlongSplineEffector({takeOff, landing}, flight.path, 0, flight.length));
    picture.AddEffector(new graphic::RotateEffector({takeOff, landing}, 0, 2 * std::numbers::pi_v<float>));
    FadeAtLanding(landing - 0.0875f, landing, 180);
    if (trail && trailDelay > 0) trail->Stop();
}

void K7FoundEffect::Update(float seconds) {
    layer.Update(seconds);
    if (!trail) return;
    if (trailDelay > 0 && (trailDelay -= seconds) <= 0) trail->Resume();
    trail->MoveTo(layer.GetPosition().x, layer.GetPosition().y);
    trail->Update(seconds);
    if (!IsDone()) return;
    trail->Stop();
    leftovers.Add(std::move(trail));
}

void K7FoundEffect::Draw(Lumo::Graphics& graphics) {
    if (trail) trail->Draw(graphics);
    layer.Draw(graphics);
}
