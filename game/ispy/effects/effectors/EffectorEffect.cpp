#include "game/ispy/effects/effectors/EffectorEffect.h"

#include "game/ispy/layers/Layer.h"

namespace ispy {

void EffectorEffect::Start() {
    // One that its picture has dropped halfway is still active, but runs no more.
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

// The steps grow, so that a window of days ends too.
void EffectorEffect::Finish() {
    for (float step = 0.01f; !IsFinished(); step *= 1.01f) effector->Update(step);
}

}
