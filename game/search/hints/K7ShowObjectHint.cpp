#include "game/search/hints/K7ShowObjectHint.h"

#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/ScaleEffector.h"
#include "game/ispy/Level.h"

K7ShowObjectHint::K7ShowObjectHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model)
    : K7HintHelper(play, target, model),
      layer(*target.CurrentStateLayer()),
      picture(layer.graphic),
      savedPivot(picture->pivot),
      savedScale{picture->scaleX, picture->scaleY} {
    const FloatPoint middle = target.level->LevelToScreen(layer.GetGraphic()->GetPosition());
    flight.StartFlight({TruncateToInt(middle.x), TruncateToInt(middle.y)}, 2, 2 * layer.GetRect().width,
                       2 * layer.GetRect().height);
    if (target.noHintScale) return;
    constexpr float scales[] = {1, 1.5f, 0.8f, 1.5f, 1};
    picture->pivot = {};
    for (size_t i = 1; i < std::size(scales); ++i) {
        const float start = 0.5f + 0.5f * float(i);
        picture->AddEffector(
            pulse.emplace_back(new graphic::ScaleEffector({start, start + 0.5f}, scales[i - 1], scales[i])));
    }
}

void K7ShowObjectHint::Update(float seconds) {
    K7HintHelper::Update(seconds);
    layer.SetSwollen(!pulse.empty() && pulse.front()->HasStarted() && picture->IsScaled());
    const bool pulses = !pulse.empty() && pulse.back()->target && target.IsInView(*target.level);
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
    if (pulse.empty()) return;
    for (const auto& effector : std::exchange(pulse, {})) picture->RemoveEffector(effector);
    layer.SetSwollen(false);
    picture->pivot = savedPivot;
    picture->SetScaleX(savedScale.x);
    picture->SetScaleY(savedScale.y);
}
