#include "game/ispy/effects/effectors/EffectorEffect.h"

#include "game/ispy/layers/Layer.h"

namespace ispy {

void EffectorEffect::Start() {
    // An effector that its picture dropped halfway is still active, but no longer runs.
    if (effector && effector->active && effector->target) return;
    Stop();
    const Layer* layer = GetTargetLayer();
    if (!layer) return;
    effector = PrepareStart(*layer->graphic);
    layer->graphic->AddEffector(effector);
    if (effector->started) Effect::Start();
}

void EffectorEffect::Update(float seconds) {
    if (effector) effector->Update(seconds);
}

void EffectorEffect::Stop() {
    if (effector && effector->target) effector->target->RemoveEffector(effector);
    effector = nullptr;
}

// The steps grow, so that even an effect that lasts for days soon ends.
void EffectorEffect::Finish() {
    for (float step = 0.01f; !IsFinished(); step *= 1.01f) effector->Update(step);
}

}
