#include "game/search/hints/K7ShowObjectHint.h"

#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/PulseEffector.h"
#include "game/ispy/Level.h"

K7ShowObjectHint::K7ShowObjectHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model)
    : K7HintHelper(play, target, model), layer(*target.CurrentStateLayer()), picture(layer.graphic) {
    const FloatPoint middle = target.level->LevelToScreen(layer.GetGraphic()->GetMiddle());
    flight.StartFlight({TruncateToInt(middle.x), TruncateToInt(middle.y)}, 2, 2 * layer.GetRect().width,
                       2 * layer.GetRect().height);
    if (target.noHintScale) return;
    pulse = new graphic::PulseEffector({1, 3}, {1, 1.5f, 0.8f, 1.5f, 1});
    picture->AddEffector(pulse);
}

void K7ShowObjectHint::Update(float seconds) {
    K7HintHelper::Update(seconds);
    layer.SetSwollen(pulse && pulse->HasStarted() && picture->IsScaled());
    const bool pulses = pulse && pulse->target && target.IsInView(*target.level);
    ended = !flight.IsRunning() && !pulses;
}

// The picture is needed at once for its flight to the panel; the light may still fly a short way.
void K7ShowObjectHint::OnObjectFound(ispy::Object* object) {
    if (object != &target) return;
    EndPulse();
    flight.Hurry(100);
    ended = !flight.IsFlying();
}

void K7ShowObjectHint::EndPulse() {
    picture->RemoveEffector(std::exchange(pulse, nullptr));
    layer.SetSwollen(false);
}
